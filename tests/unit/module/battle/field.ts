import '#module/hero/HeroDataLoader';
import { vi } from 'vitest';
import type { Columns, WrittenRow } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { BattleAI } from '#module/battle/ai/BattleAI';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleMain } from '#module/battle/BattleMain';
import {
  SBattleInfo_BattleDef_S2C,
  SBattleRound_BattleDef_S2C,
  SBattleTeam_BattleDef_S2C,
} from '#proxy/proto/BattleDefProto';
import { type BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { entityId, entityOf, Fight, fighterOf, heroFighter, recordOf, seedOf } from '#rules/fight/index';
import { clock } from '#runtime/Clock';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { LogMgr } from '#runtime/LogMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { skillTrees } from '#tables/game/skillTrees';
import { main } from '#tables/index';
import { fillTable } from '../../config/fillTable';

/** Fills the tables that fights read with the sample game. */
export function fillSample(): void {
  for (const table of new Set(main.map((content) => content.table))) {
    const rows = main.filter((content) => content.table === table).flatMap((content) => content.rows);
    fillTable(table, rows as never);
  }
  SkillBTDataLoader.Ins.fill(skillTrees as never);
}

/** Fills a table with the rows of the sample game and one more. */
export function addSample<C extends Columns>(table: TableClass<C>, row: Partial<WrittenRow<C>>): void {
  const rows = main
    .filter((content) => (content.table as unknown) === table)
    .flatMap((content) => content.rows);
  fillTable(table, [...(rows as Partial<WrittenRow<C>>[]), row]);
}

export function team(side: BattleSide, codes: readonly number[], level: number, playerId: number = side) {
  const message = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp: side, playerId });
  message.baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `P${playerId}`, level });
  const heroes = codes.map((code, i) => heroFighter(entityId(side, i + 1), { code, level, section: 0 }));
  message.entities.addAll(heroes.map((hero) => entityOf(hero)));
  return message;
}

export function recordFor(uuid: string, teams: readonly SBattleTeam_BattleDef_S2C[], maxRound = 15) {
  const fighters = teams.flatMap(({ entities }) => entities.map(fighterOf));
  const record = recordOf(new Fight({ seed: seedOf(uuid), maxRound, fighters }));
  // Encoded and decoded as on a real connection, which leaves out fields that are 0.
  const rounds = record.rounds.map((round) =>
    BufferUtils.decode(
      SBattleRound_BattleDef_S2C,
      BufferUtils.encode(round, SBattleRound_BattleDef_S2C).finish(),
    ),
  );
  return { ...record, rounds };
}

/** The server's message of a battle. Without rounds, the client simulates the battle. */
export function battleOf(
  uuid: string,
  teams: readonly SBattleTeam_BattleDef_S2C[],
  more: object = {},
  rounds: readonly SBattleRound_BattleDef_S2C[] = [],
  totalRound = rounds.length,
) {
  const battleInfo = Object.assign(new SBattleInfo_BattleDef_S2C(), { uuid, totalRound });
  battleInfo.rounds.addAll(rounds);
  return { battleInfo, teams: teams as never, battleType: BattleType.EBattleTypeTest, ...more };
}

export type Field = ReturnType<typeof makeField>;

/** A battle's prefab without the components that draw. */
export function battleNode(withAI = true) {
  const node = new Node('battle');
  const blackboard = node.addComponent(BattleBlackboard, { hudNode: node });
  const behaviorTree = node.addComponent(BehaviorTree, { blackboardNode: node });
  const battleAI = withAI ? node.addComponent(BattleAI) : undefined;
  const battle = node.addComponent(BattleMain, { blackboard, behaviorTree, battleAI });
  return { node, blackboard, behaviorTree, battleAI, battle };
}

/** A battle's prefab without the components that draw, in its own scene. */
export function makeField(withAI = true) {
  const scene = new Node();
  const field = battleNode(withAI);
  scene.addChild(field.node);
  scene.becomeRoot();
  return { ...field, scene };
}

let stopFrames: (() => void) | undefined;

/** Makes frames and timers depend on `clock.advance`, and mutes the log. */
export function takeTime(): void {
  vi.spyOn(LogMgr, 'log').mockImplementation(() => {});
  clock.takeOver();
  stopFrames?.();
  stopFrames = clock.onFrame((dt) => {
    TimeMgr.Ins.onUpdate(dt);
    runFrame(dt);
  });
}

/** Advances the clock until `isOver` holds, or for `limit` seconds. Returns the seconds that have passed. */
export async function passUntil(isOver: () => boolean, limit = 300): Promise<number> {
  let seconds = 0;
  for (; !isOver() && seconds < limit; seconds += 0.1) await clock.advance(100);
  return seconds;
}

/** Numbers of frame callbacks, tweens and timers, by which tests notice leaks. */
export function countRunning() {
  const { timers } = clock as unknown as { timers: { timers: Map<number, unknown> } };
  const { updates, lateUpdates, tweens } = frame;
  return {
    updates: updates.size,
    lateUpdates: lateUpdates.size,
    tweens: tweens.size,
    timers: timers.timers.size,
  };
}
