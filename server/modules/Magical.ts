import { MagicalLO } from '#config/table/magicals';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as MagicalProto from '#proxy/proto/MagicalProto';
import { MIN_STAR_COLOR, starCost } from '#rules/growth/magicals';
import { demand } from '../ErrorCode';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, asRecords, entityKinds, give } from '../game/entities';
import {
  allMagicals,
  artifactGifts,
  artifactLessons,
  artifacts,
  historyOf,
  infoOf,
  MAGICAL,
  magicalKind,
} from '../game/gear/magicals';
import {
  breakReform,
  raiseReform,
  raiseReformStar,
  reformRefund,
  resetReform,
} from '../game/gear/reformMagicals';
import { engrave, feedArtifact, raiseLine, rebirth, refundOf } from '../game/gear/trainMagicals';
import { handlers } from '../game/handlers';
import { addStarPoints } from '../game/heroes/handBook';
import { addToHeroes, teachHeroes } from '../game/heroes/hero';
import { mainTeamOf } from '../game/heroes/state';
import type { Player } from '../game/Player';
import { part } from '../game/part';

entityKinds[MAGICAL] = magicalKind;
addToHeroes(artifactGifts);
teachHeroes(artifactLessons);

/** Claimed handbook points by artifact code. The first point is for owning the artifact, the others for its stars. */
const claimed = part('MagicalHandBook', () => ({ points: {} as Record<number, number[]> }));

const handbookOf = (player: Player) =>
  Object.fromEntries(
    Object.entries(claimed(player).points).map(([code, pointList]) => [code, { pointList }]),
  );

function claimPoint(player: Player, code: number, star: number) {
  const { points } = claimed(player);
  const claimedStars = points[code] ?? [];
  const row = MagicalLO.get(code);
  demand(row && star <= (historyOf(player)[code] ?? -1) && !claimedStars.includes(star));
  points[code] = [...claimedStars, star].sort((a, b) => a - b);
  addStarPoints(player, row.starPoint);
  const clientReward = new SClientReward_GameDef_S2C();
  const type = EntityType.EEntityTypeExp;
  const gained = { type, code: Experience.EExpTypeHeroStarHandBook, num: row.starPoint };
  clientReward.exp.add(Object.assign(new SReward_GameDef_S2C(), gained));
  return { handbookList: handbookOf(player), clientReward };
}

/** Players who start with everything have some of every artifact. Their first heroes wear trained ones. */
enrich('Magical', (player) => {
  if (artifacts.listOf(player).length) return;
  const isNormal = ({ type }: MagicalLO) => type === MagicalProto.MagicalType.Normal;
  const rows = MagicalLO.store.getValues();
  const dust = rows.find(({ type }) => type === MagicalProto.MagicalType.Exp);
  const stones = rows.find(({ type }) => type === MagicalProto.MagicalType.Star);
  give(
    player,
    rows.map((row): Amount => [MAGICAL, row.code, isNormal(row) ? 3 : 200]),
  );
  const best = [...artifacts.listOf(player)].sort(
    (a, b) => (MagicalLO.get(b.code)?.color ?? 0) - (MagicalLO.get(a.code)?.color ?? 0),
  );
  const heroes = mainTeamOf(player);
  heroes.slice(0, 3).forEach(({ uuid: hero }, place) => {
    const { uuid, code } = best[place * 2];
    const fine = (MagicalLO.get(code)?.color ?? 0) >= MIN_STAR_COLOR;
    if (dust) feedArtifact(player, uuid, [{ uuid: `${player.id}_s${dust.code}`, num: 12 * (place + 1) }]);
    const raised = fine && stones ? [1, 2, 3, 4, 1, 2].slice(0, 6 - place) : [];
    for (const [i, pos] of raised.entries()) {
      const num = starCost(pos, i < 4 ? 1 : 2);
      raiseLine(player, uuid, pos, [{ uuid: `${player.id}_s${stones?.code}`, num }]);
    }
    artifacts.putOn(player, uuid, hero);
  });
});

export default handlers(MagicalProto, {
  GetMagicalInfo: (player) => ({
    magicalList: allMagicals(player),
    handbookList: handbookOf(player),
    historyList: Object.entries(historyOf(player)).map(([code, num]) => ({ code: Number(code), num })),
  }),
  PutOnMagical: (player, { uuid, heroUuid }) => ({
    magical: infoOf(artifacts.putOn(player, uuid, heroUuid).piece),
  }),
  PutDownMagical: (player, { uuid }) => ({ magical: infoOf(artifacts.putDown(player, uuid)) }),
  UpGradeMagical: (player, { uuid, uuidInfo }) => feedArtifact(player, uuid, uuidInfo),
  UpStarMagical: (player, { uuid, pos, uuidInfo }) => raiseLine(player, uuid, pos, uuidInfo),
  EngraveMagical: (player, { uuid, itemCode, pos }) => engrave(player, uuid, itemCode, pos),
  RollbackMagical: (player, { uuid }) => rebirth(player, uuid),
  RollbackMagicalPreview: (player, { uuid }) => ({
    clientRewardPreview: { rewards: asRecords(refundOf(player, uuid)) },
  }),
  UpGradeReformMagical: (player, { uuid }) => raiseReform(player, uuid),
  UpSectionReformMagical: (player, { uuid, uuidInfos }) => breakReform(player, uuid, uuidInfos),
  UpstarReformMagical: (player, { uuid }) => raiseReformStar(player, uuid),
  RollbackMagicalReform: (player, { uuid }) => resetReform(player, uuid),
  RollbackMagicalReformPreview: (player, { uuid }) => ({
    clientRewardPreview: { rewards: asRecords(reformRefund(artifacts.of(player, uuid))) },
  }),
  ActivateMagicalHandbook: (player, { id, starLevel }) => claimPoint(player, id, starLevel),
});
