import { BattleEntityType, BattleCampPosType as Side } from '#framework/battle/data/BattleClientDef';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import { RandomUtils } from '#runtime/RandomUtils';
import type { BattleBlackboard } from '../BattleBlackboard';

/** Seconds in which the scene scrolls by its width. */
export const MARCH_TIME = 1.3;
/** Range of the running animation's speed. It differs for each entity, so that they don't run in step. */
const RUN_SPEEDS = [1.5, 1.9] as const;
const slowAtBothEnds = EaseUtils.GetEaseFun(EaseType.InOutSine);
const helpers: readonly BattleEntityType[] = [BattleEntityType.SUMMONER, BattleEntityType.TORCH];

/** Shows a team marching on from its last battle: it runs on the spot while the scene scrolls. */
export class March {
  /** Distance that the scene has yet to scroll. Entities at the end of the way are shifted by it. */
  ahead = 0;
  private readonly width: number;
  private readonly runners: readonly number[];

  constructor(
    private readonly board: BattleBlackboard,
    team: readonly number[],
  ) {
    const escort = board.entityDatas
      .getValues()
      .filter(({ entityType, campPosType }) => campPosType === Side.Left && helpers.includes(entityType));
    this.runners = [...new Set([...team, ...escort.map(({ entityId }) => entityId)])];
    this.width = board.hud?.sceneWidth ?? 0;
    this.ahead = this.width;
    for (const id of this.runners) board.playAction(id, 'run', RandomUtils.getRandomNumber(...RUN_SPEEDS));
  }

  /** Scrolls the scene to its place after `seconds` of the march. */
  goTo(seconds: number): void {
    const part = slowAtBothEnds(Math.min(1, seconds / MARCH_TIME));
    this.ahead = this.width * (1 - part);
    this.board.setScenePos({ x: -this.width * part, y: 0, z: 0 });
  }

  /** Puts the scene back to its start, which looks the same, and stops the runners. */
  end(): void {
    this.ahead = 0;
    this.board.setScenePos({ x: 0, y: 0, z: 0 });
    for (const id of this.runners) this.board.playAction(id, 'idle');
  }
}
