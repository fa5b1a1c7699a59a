import type { Flag } from '#component/guild/flagPictures';
import { GuildAvatarLO, GuildIconLO } from '#config/table/guild';
import { type FlagUnlock, GuildModule } from './GuildModule';
import type { GuildAvatarSelectItemVo } from './GuildModuleEventType';

/** Tabs of the panels that edit a guild's flag. */
export enum GuildSettingTab {
  None = -1,
  Condition = 0,
  AvatarBg = 1,
  Avatar = 2,
}

export type FlagTab = GuildSettingTab.AvatarBg | GuildSettingTab.Avatar;
export type FlagChoice = GuildAvatarSelectItemVo;

/** All backgrounds or all emblems. */
export function choicesOf(tab: FlagTab): FlagChoice[] {
  return tab === GuildSettingTab.AvatarBg
    ? GuildIconLO.store.getValues().map((guildIconCfg, index) => ({ guildIconCfg, index, isSelected: false }))
    : GuildAvatarLO.store
        .getValues()
        .map((guildAvatarCfg, index) => ({ guildAvatarCfg, index, isSelected: false }));
}

export const tabOf = ({ guildIconCfg }: FlagChoice): FlagTab =>
  guildIconCfg ? GuildSettingTab.AvatarBg : GuildSettingTab.Avatar;

/** The flag with only the chosen part. */
export function partOf(choice: FlagChoice | undefined): Flag {
  const { guildIconCfg, guildAvatarCfg } = choice ?? {};
  if (guildIconCfg) return { icon: guildIconCfg.icon };
  return guildAvatarCfg ? { avatar: guildAvatarCfg.avatar } : {};
}

export const titleOf = ({ guildIconCfg, guildAvatarCfg }: FlagChoice): string =>
  guildIconCfg?.icon_name ?? guildAvatarCfg?.avatar_name ?? '';

export const unlockOf = (choice: FlagChoice | undefined): FlagUnlock | undefined =>
  GuildModule.Ins.checkGuildAvatarUnlock(choice?.guildIconCfg ?? choice?.guildAvatarCfg);
