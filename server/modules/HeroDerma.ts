import { HeroDermaLO } from '#config/table/heroes';
import * as HeroDermaProto from '#proxy/proto/HeroDermaProto';
import { fitsHero, skinAttributes } from '#rules/growth/skins';
import { enrich } from '../game/dev/richPlayer';
import { entityKinds, give } from '../game/entities';
import { handlers } from '../game/handlers';
import { addToHeroes, heroInfo } from '../game/heroes/hero';
import {
  activateHeroSkin,
  claimHeroSkinPoint,
  HERO_SKIN,
  heroSkinInfo,
  heroSkinKind,
  heroSkinsOf,
  putDownHeroSkin,
  putOnHeroSkin,
} from '../game/heroes/heroSkins';
import { heroesOf, heroOf } from '../game/heroes/state';

entityKinds[HERO_SKIN] = heroSkinKind;
addToHeroes((_, { skin }) => (skin ? skinAttributes(skin) : []));

/** Players who start with everything have every second skin, and wear the first. */
enrich('HeroDerma', (player) => {
  if (heroSkinsOf(player).length) return;
  const codes = HeroDermaLO.store.getKeys().filter((_, place) => place % 2 === 0);
  give(
    player,
    codes.map((code) => [HERO_SKIN, code, 1]),
  );
  const first = heroesOf(player).heroes.find(({ code }) => fitsHero(codes[0], code));
  if (first) first.skin = codes[0];
});

export default handlers(HeroDermaProto, {
  GetHeroDermaInfo: heroSkinInfo,
  HeroDermaActivate: (player, { code }) => activateHeroSkin(player, code),
  HeroDermaPutOn: (player, { uuid, heroUuid }) => ({
    dermaList: putOnHeroSkin(player, uuid, heroUuid),
    hero: heroInfo(player, heroOf(player, heroUuid)),
  }),
  HeroDermaPutDown: (player, { uuid, heroUuid }) => ({
    dermaList: putDownHeroSkin(player, uuid, heroUuid),
    hero: heroInfo(player, heroOf(player, heroUuid)),
  }),
  HeroDermaHandbookActivate: (player, { id }) => claimHeroSkinPoint(player, id),
});
