import { GuildTowerType } from '../types/GuildWarType';

const picture = (name: string) => `guild_war/ui/ui_atlas/${name}`;
/** An effect's file and its animation have the same name. */
const effect = (name: string) => ({ name, path: `guild_war/spine/eff/${name}` });

export interface TowerArt {
  readonly normal: string;
  readonly broken: string;
  readonly halation: ReturnType<typeof effect>;
  readonly boom: ReturnType<typeof effect>;
}

const art = (normal: string, broken: string, kind: string, side: string): TowerArt => ({
  normal: picture(normal),
  broken: picture(broken),
  halation: effect(`ui_${kind}guangyun_${side}`),
  boom: effect(`ui_${kind}baoza_${side}`),
});

type SideArt = Readonly<Record<GuildTowerType, TowerArt>>;

/** How each side's towers and crystals look: ours blue, theirs red. */
export const towerArt: readonly [own: SideArt, theirs: SideArt] = [
  {
    [GuildTowerType.Normal]: art('gj_img_lanta', 'gj_img_lanshuijing3', 'fangyuta', 'lang'),
    [GuildTowerType.Highland]: art('gj_img_lanshuijing', 'gj_img_lanshuijing2', 'shuijing', 'lang'),
  },
  {
    [GuildTowerType.Normal]: art('gj_img_hongta', 'gj_img_hongshuijing3', 'fangyuta', 'hong'),
    [GuildTowerType.Highland]: art('gj_img_hongshuijing', 'gj_img_hongshuijing2', 'shuijing', 'hong'),
  },
];

export const burning = effect('ui_feixuranshao_1');
