import { HeroArtifactLO } from '#config/table/gear';
import { ItemLO } from '#config/table/items';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import * as TransformHeroProto from '#proxy/proto/TransformHeroProto';
import { topStar } from '#rules/growth/magicals';
import { reformLevelRow } from '#rules/growth/reforms';
import { AD_SECONDS, dueTalents, MAX_ADS, transformGifts, transformRow } from '#rules/growth/transforms';
import { readJson } from '#runtime/readJson';
import { demand } from '../ErrorCode';
import { CLOCK_TOLERANCE } from '../game/days';
import { enrich } from '../game/dev/richPlayer';
import { give, take } from '../game/entities';
import { artifacts } from '../game/gear/magicals';
import { TOY } from '../game/gear/toys';
import { handlers } from '../game/handlers';
import { addToHeroes, type OwnHero, type Transform, teachHeroes } from '../game/heroes/hero';
import { heroesOf, heroOf } from '../game/heroes/state';
import { heroesChanged } from '../game/heroes/strength';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { beforeLogin } from '../game/player/loginInfo';
import { DailyTries } from '../game/tries/DailyTries';

/** The hero who is being transformed. */
const own = part('TransformHero', () => ({ uuid: '', start: 0, end: 0 }));
/** Adverts watched to shorten it. */
const adverts = new DailyTries('TransformHero', () => MAX_ADS);

const NOT_TRANSFORMED: Transform = { level: 0, talents: [] };
const nextRow = ({ code, transform = NOT_TRANSFORMED }: OwnHero) => transformRow(code, transform.level + 1);

function infoOf(player: Player) {
  const { uuid, start, end } = own(player);
  return { info: { uuid, startDt: start, endDt: end, adTimes: adverts.of(player).used } };
}

function stop(player: Player): void {
  Object.assign(own(player), { uuid: '', start: 0, end: 0 });
}

function stateOf({ uuid, code, transform = NOT_TRANSFORMED }: OwnHero) {
  const { level, talents } = transform;
  const transformPoolList = [...dueTalents(code, level, talents)];
  return { uuid, transformLevel: level, transformBuffList: [...talents], transformPoolList };
}

/** Shortens the current transformation. Refused if there is none. */
function shorten(player: Player, seconds: number): void {
  const state = own(player);
  demand(state.uuid);
  state.end = Math.max(player.world.now, state.end - seconds);
}

// Stops a transformation if the hero has left or has reached the last level.
beforeLogin((player) => {
  const { uuid } = own(player);
  const hero = heroesOf(player).heroes.find((each) => each.uuid === uuid);
  if (uuid && !(hero && nextRow(hero))) stop(player);
});

addToHeroes((_, { code, transform }) => transformGifts(code, transform?.level));
teachHeroes((_, { transform }) => transform?.talents ?? []);

/** Players who start with everything have an artifact, a toy and a hero that the laboratory can change. */
enrich('TransformHero', (player) => {
  if (heroesOf(player).heroes.some(({ transform }) => transform)) return;
  const artifact = artifacts.listOf(player).find((each) => !each.heroUuid && reformLevelRow(each.code, 1));
  for (const line of artifact?.lines ?? []) Object.assign(line, { level: topStar() });
  const best = HeroArtifactLO.store.getValues().find(({ nextCode }) => !nextCode);
  if (best) give(player, [[TOY, best.code, 1]]);
  const hero = heroesOf(player).heroes.find(({ code }) => transformRow(code, 1));
  if (hero) hero.transform = { level: 6, talents: [] };
});

export default handlers(TransformHeroProto, {
  GetTransformInfo: infoOf,

  StartTransform(player, { uuid }) {
    const next = nextRow(heroOf(player, uuid));
    const state = own(player);
    demand(next && !state.uuid);
    const { now } = player.world;
    Object.assign(state, { uuid, start: now, end: now + next.progress });
    return infoOf(player);
  },

  StopTransform(player) {
    stop(player);
    return infoOf(player);
  },

  ReduceTransformTime(player, { code, num }) {
    const item = ItemLO.get(code);
    demand(item?.type === ItemType.EPropTypeReduceTransformTime && num >= 1);
    const [seconds = 0] = readJson<readonly number[]>(item.effect);
    const { uuid, end } = own(player);
    demand(seconds && uuid);
    // Fewer items may be enough than when the player tapped.
    const needed = Math.min(num, Math.max(0, Math.ceil((end - player.world.now) / seconds)));
    const clientCost = take(player, [[EntityType.EEntityTypeItem, code, needed]]);
    shorten(player, needed * seconds);
    return { ...infoOf(player), clientCost };
  },

  ReduceTransformTimeByAD(player) {
    demand(adverts.left(player) > 0);
    shorten(player, AD_SECONDS);
    adverts.use(player);
    return infoOf(player);
  },

  FinishTransform(player) {
    const state = own(player);
    demand(state.uuid && state.end <= player.world.now + CLOCK_TOLERANCE);
    const hero = heroOf(player, state.uuid);
    const next = nextRow(hero);
    demand(next);
    const clientCost = take(player, readJson(next.costs));
    hero.transform = { level: next.transformLevel, talents: hero.transform?.talents ?? [] };
    stop(player);
    heroesChanged(player, [hero.uuid]);
    return { ...infoOf(player), clientCost, transformHero: stateOf(hero) };
  },

  ChooseTransformBuff(player, { uuid, buff }) {
    const hero = heroOf(player, uuid);
    const { level, talents } = hero.transform ?? NOT_TRANSFORMED;
    demand(dueTalents(hero.code, level, talents).includes(buff));
    hero.transform = { level, talents: [...talents, buff] };
    heroesChanged(player, [uuid]);
    return { transformHero: stateOf(hero) };
  },
});
