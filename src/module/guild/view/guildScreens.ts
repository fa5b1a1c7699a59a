/** The screens of the guild that have been built: whoever is no member any more sees none of them. */
const screens = new Set<{ close(flag?: boolean): void }>();

export const guildScreens = {
  add: (screen: { close(flag?: boolean): void }): void => void screens.add(screen),
  remove: (screen: object): void => void screens.delete(screen as never),
  closeAll(): void {
    for (const screen of [...screens]) screen.close(false);
  },
};
