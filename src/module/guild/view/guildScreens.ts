/** All guild screens that have been built, so that they can be closed when the player has left his guild. */
const screens = new Set<{ close(flag?: boolean): void }>();

export const guildScreens = {
  add: (screen: { close(flag?: boolean): void }): void => void screens.add(screen),
  remove: (screen: object): void => void screens.delete(screen as never),
  closeAll(): void {
    for (const screen of [...screens]) screen.close(false);
  },
};
