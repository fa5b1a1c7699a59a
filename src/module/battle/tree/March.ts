import { BattleEntityType, BattleCampPosType as Side } from '#framework/battle/data/BattleClientDef';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import { RandomUtils } from '#runtime/RandomUtils';
import type { BattleBlackboard } from '../BattleBlackboard';

/** Seconds in which the land slides by, from one picture of it to the next. */
export const MARCH_TIME = 1.3;
/** They run faster than usual, each at a pace of his own: else all would hop like one. */
const PACES = [1.5, 1.9] as const;
const slowAtBothEnds = EaseUtils.GetEaseFun(EaseType.InOutSine);
const helpers: readonly BattleEntityType[] = [BattleEntityType.SUMMONER, BattleEntityType.TORCH];

/** A team that stands there from the last round goes on: it runs on the spot, and the land slides by. */
export class March {
  /** How much of the way is still ahead: what belongs to its end comes nearer by that. */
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
    for (const id of this.runners) board.playAction(id, 'run', RandomUtils.getRandomNumber(...PACES));
  }

  /** To where it is after so many seconds. */
  goTo(seconds: number): void {
    const part = slowAtBothEnds(Math.min(1, seconds / MARCH_TIME));
    this.ahead = this.width * (1 - part);
    this.board.setScenePos({ x: -this.width * part, y: 0, z: 0 });
  }

  /** The scene ends where it began. */
  end(): void {
    this.ahead = 0;
    this.board.setScenePos({ x: 0, y: 0, z: 0 });
    for (const id of this.runners) this.board.playAction(id, 'idle');
  }
}
