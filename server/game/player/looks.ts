import type { Triple } from '#config/column/columns';
import { AvatarLO, HeroDermaLO, HeroHandbookLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import { SummonerDermaLO } from '#config/table/player';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import { isWebPicture, portraitForms } from '#rules/player/portraits';
import { countOf } from '../entities';
import { heroSkinsOf } from '../heroes/heroSkins';
import { heroesOf } from '../heroes/state';
import { skinsOf } from '../heroes/summonerSkins';
import type { Player } from '../Player';

/** Whether a player has a skin for the summoner. All have the initial one. */
const hasSummonerSkin = (player: Player, code: number) =>
  SummonerDermaLO.get(code)?.startDerma === 1 || skinsOf(player).includes(code);
const hasHeroSkin = (player: Player, code: number) => heroSkinsOf(player).includes(code);

const MAX_URL_LENGTH = 500;

const portraitOf = (code: number) => AvatarLO.get(code)?.avatar2;

const hasItem = (player: Player, code: number, type: ItemType): boolean =>
  countOf(player, EntityType.EEntityTypeItem, code) > 0 && ItemLO.get(code)?.type === type;

/** Whether an item is a portrait or a frame that the player already has, so that another one would be useless. */
export const hasPicture = (player: Player, [type, code]: Triple): boolean =>
  type === EntityType.EEntityTypeItem &&
  [ItemType.EPropTypeAvatar, ItemType.EPropTypeFrame].some((kind) => hasItem(player, code, kind));

export function mayWearFrame(player: Player, code: number): boolean {
  return !code || hasItem(player, code, ItemType.EPropTypeFrame);
}

/** Whether the player may use this portrait. A picture from the web has no `type`. */
export function mayWearAvatar(player: Player, type: number, code: number, avatar: string): boolean {
  const isSkin = (table: typeof HeroDermaLO | typeof SummonerDermaLO, has: typeof hasHeroSkin) =>
    table.store.getValues().some((skin) => portraitOf(skin.code) === avatar && has(player, skin.code));
  switch (type) {
    case EntityType.EEntityTypeHero: {
      const form = HeroHandbookLO.get(code) && portraitForms().get(code);
      return Boolean(form) && portraitOf(form?.avatarCode ?? 0) === avatar && hasHad(player, form?.code ?? 0);
    }
    case EntityType.EEntityTypeDerma:
      return isSkin(HeroDermaLO, hasHeroSkin);
    case EntityType.EEntityTypeSummonerDerma:
      return isSkin(SummonerDermaLO, hasSummonerSkin);
    case EntityType.EEntityTypeItem:
      return hasItem(player, code, ItemType.EPropTypeAvatar) && avatar === `shuzhi/${ItemLO.get(code)?.icon}`;
    default:
      return avatar.length <= MAX_URL_LENGTH && isWebPicture(avatar, player.world.settings.avatarHosts);
  }
}

const hasHad = (player: Player, code: number) => heroesOf(player).history.includes(code);
