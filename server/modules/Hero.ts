import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as HeroProto from '#proxy/proto/HeroProto';
import { MailType } from '#proxy/proto/MailProto';
import { chipOfHero } from '#rules/growth/chips';
import { companions } from '#rules/growth/companions';
import { heroSectionByLevel, heroSectionCap, heroTopLevel } from '#rules/growth/heroLevels';
import { TEAM_SIZE } from '#rules/growth/teams';
import { demand } from '../ErrorCode';
import { enrich } from '../game/dev/richPlayer';
import { entityKinds } from '../game/entities';
import { tellPieces } from '../game/gear/pieces';
import { handlers } from '../game/handlers';
import { claimHeroPoint, claimScoreReward, fillHandBook, handBookInfo } from '../game/heroes/handBook';
import { heroInfo, type OwnHero } from '../game/heroes/hero';
import { remember } from '../game/heroes/history';
import { arrange, join, putDown, putOn, rebirth, rebirthPreview } from '../game/heroes/mainTeam';
import { addStar, awaken, raiseLevel, raiseSection } from '../game/heroes/raiseHero';
import { mainTeamOf, heroesOf as own } from '../game/heroes/state';
import { updateStrength } from '../game/heroes/strength';
import type { Player } from '../game/Player';
import { atLogin, beforeLogin, Telling } from '../game/player/loginInfo';
import { sendGifts } from '../game/world/index';

function add(player: Player, code: number, pos = 0): OwnHero {
  const state = own(player);
  const hero = { uuid: `${player.id}_${++state.count}`, code, level: 1, section: 0, pos };
  state.heroes.push(hero);
  if (!state.history.includes(code)) state.history.push(code);
  return hero;
}

function addFirstHeroes(player: Player): void {
  const state = own(player);
  if (state.hasBegun || !HeroLO.store.length) return;
  state.hasBegun = true;
  companions().forEach((code, place) => {
    if (code) add(player, code, place + 1);
  });
}

const kindOf = (code: number) => HeroLO.get(code)?.subType;

entityKinds[EntityType.EEntityTypeHero] = {
  give(player, code, num, reward) {
    demand(HeroLO.get(code));
    for (let i = 0; i < num; i++) {
      const shards = chipOfHero(code);
      // Two heroes of a kind could never be in one team, so the player gets shards instead.
      if (shards && own(player).heroes.some((hero) => kindOf(hero.code) === kindOf(code))) {
        const [type, chip, each] = shards;
        entityKinds[type as EntityType]?.give(player, chip, each * (num - i), reward);
        return;
      }
      remember(player, code);
      const newcomer = add(player, code);
      join(player, newcomer);
      tellPieces(player, newcomer.uuid);
      reward.heros.add(Object.assign(new Hero_GameDef_S2C(), { uuid: newcomer.uuid }));
    }
  },
  /** Called after all heroes of a reward are added, since a new one can take over another's place and level. */
  describe(player, reward) {
    for (const hero of reward.heros) {
      const newcomer = own(player).heroes.find(({ uuid }) => uuid === hero.uuid);
      if (!newcomer) continue;
      const { attr, ...plain } = heroInfo(player, newcomer);
      Object.assign(hero, plain);
      for (const [type, value] of Object.entries(attr ?? {})) hero.attr.add(Number(type), value as number);
    }
  },
};

/** Updates the player's strength after a change of heroes, and returns the reply. */
function withNewStrength<R>(player: Player, reply: R): R {
  updateStrength(player);
  return reply;
}

const heroList = (player: Player) => own(player).heroes.map((hero) => heroInfo(player, hero));
const common = (player: Player) => ({
  historyList: own(player).history.map((code) => ({ code })),
  commonInfo: handBookInfo(player),
});

/** Players who start with everything have a hero of each kind, at various levels and stars. The first five fight. */
function addEveryHero(player: Player): void {
  const state = own(player);
  const rows = HeroLO.store.getValues().filter((row) => row.isShow);
  const kinds = [...new Set(rows.map((row) => row.subType))];
  if (state.history.length >= kinds.length) return;
  for (const hero of state.heroes) hero.pos = 0;
  // Heroes can't surpass the summoner's level, and the summoner has one section left to reach.
  const top = heroSectionCap(heroSectionByLevel(heroTopLevel()) - 1);
  kinds.forEach((kind, place) => {
    const stars = rows.filter((row) => row.subType === kind);
    const hero = add(player, stars[(stars.length - 1 + place * 5) % stars.length].code);
    hero.level = Math.max(1, top - place * 3);
    hero.section = heroSectionByLevel(hero.level);
    hero.pos = place < TEAM_SIZE ? place + 1 : 0;
  });
}

enrich('Hero', (player) => {
  addEveryHero(player);
  fillHandBook(player);
});

beforeLogin(addFirstHeroes);
beforeLogin((player) => {
  const state = own(player);
  sendGifts(player, MailType.EMailTypeReward, state.owed);
  state.owed = [];
});
atLogin((player) => {
  // Equipment may have changed since the last login.
  updateStrength(player);
  return { heroInfo: { heroList: heroList(player) }, heroCommonInfo: common(player) };
}, Telling.Early);

export default handlers(HeroProto, {
  GetHeroInfo: (player) => ({ heroList: heroList(player) }),
  GetHeroPutOnInfo: (player) => ({ heroList: mainTeamOf(player).map((hero) => heroInfo(player, hero)) }),
  GetHeroCommonInfo: common,

  GetHeroLastestInfo: (player, { uuids }) => ({
    heroList: own(player)
      .heroes.filter(({ uuid }) => uuids.contains(uuid))
      .map((hero) => heroInfo(player, hero)),
  }),

  HeroUpGrade: (player, { uuid, num }) => withNewStrength(player, raiseLevel(player, uuid, num)),
  HeroUpSection: (player, { uuid }) => withNewStrength(player, raiseSection(player, uuid)),
  HeroUpStar: (player, { uuid }) => withNewStrength(player, addStar(player, uuid)),
  AwakeHero: (player, { uuid }) => withNewStrength(player, awaken(player, uuid)),

  GetHeroStarHandBookPoint: (player, { code }) => claimHeroPoint(player, code),
  GetHeroStarHandBookReward: (player, { id }) => claimScoreReward(player, id),

  HeroPutOn: (player, { uuid, pos }) => putOn(player, uuid, pos),
  HeroPutDown: (player, { uuid, type, replaceUuid }) => putDown(player, uuid, type, replaceUuid),
  HeroChangeFormation: (player, { formation }) => arrange(player, formation),
  HeroRollback: (player, { uuid }) => rebirth(player, uuid),
  HeroRollbackPreview: (player, { uuid }) => rebirthPreview(player, uuid),
});
