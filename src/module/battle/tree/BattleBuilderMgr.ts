import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BattleResTypes } from '#framework/battle/effect/BattleResTypes';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import { Call, Sequence, Wait } from '#framework/battle/tree/groups';
import { actionsOf } from '#rules/fight/index';
import { single } from '#runtime/single';
import type { BattleBlackboard } from '../BattleBlackboard';
import type { BattleRoundVo } from '../vos/BattleRoundVo';
import { ActionNode } from './ActionNode';
import type { BattleBuilderContext } from './BattleBuilderContext';
import { type EnterInfo, EnterNode } from './EnterNode';
import { MulHitNode } from './MulHitNode';
import { BattleBossDescNodeParser, BattleBossTipNodeParser, BattleStoryNodeParser } from './viewNodes';
import './skillNodes';

/** Seconds of pause after results that no action has caused, so that the player notices them. */
const RESULTS_PAUSE = 0.2;

/** A node that changes the field and ends at once. */
const onField = (change: (board: BattleBlackboard) => void) =>
  new Call((tree) => change(tree.blackboard as BattleBlackboard));

/** Creates the nodes that show a battle. */
export class BattleBuilderMgr {
  static getInstance(): BattleBuilderMgr {
    return single(BattleBuilderMgr);
  }

  buildStartParser(roundNum: number, delay: number): BaseNode {
    return new Sequence([onField((board) => board.setBattleRound(roundNum)), new Wait(delay)]);
  }

  /** A piece of a recorded round. */
  buildWithCommand(piece: BattleRoundVo, _context?: BattleBuilderContext): BaseNode {
    const { beforeBattleRes, roundRes, afterBattleRes } = piece;
    // The record may have been played before.
    for (const result of [...beforeBattleRes, ...roundRes, ...afterBattleRes]) result.renew();
    /** Applies results that belong to no action, all at once. */
    const land = (results: readonly BattleResVo[]) => {
      const apply = onField((board) => {
        for (const result of results) board.executeRes(result);
      });
      return results.length ? [apply, new Wait(RESULTS_PAUSE)] : [];
    };
    return new Sequence([
      ...land(beforeBattleRes),
      ...actionsOf(roundRes).map((results) => new ActionNode(results)),
      ...land(afterBattleRes),
    ]);
  }

  /** Shows the results that the simulation has announced for one entity's turn. */
  buildWithResults(results: readonly BattleResVo[]): BaseNode | undefined {
    return results.length ? new ActionNode(results) : undefined;
  }

  buildWithSingleCommand(
    result: BattleResVo | undefined,
    _roundNum: number,
    _context?: BattleBuilderContext,
  ): BaseNode | undefined {
    return result && new ActionNode([result], result.resType !== BattleResTypes.Cmd);
  }

  buildMulBullet(result: BattleResVo, times: number, interval: number): BaseNode {
    return new MulHitNode(result, Math.max(1, Math.floor(times) || 1), Math.max(0, interval));
  }

  buildEnterAction(info: EnterInfo): BaseNode {
    return new EnterNode(info);
  }

  /** `hero` is the code of the coming enemy. */
  buildBossTipParser(seconds: number, name: string, hero?: number): BaseNode {
    return new BattleBossTipNodeParser(seconds, name, hero);
  }

  buildBossDescParser(seconds: number, heroCode: number): BaseNode {
    return new BattleBossDescNodeParser(seconds, heroCode);
  }

  buildStoryParser(storyID: number): BaseNode {
    return new BattleStoryNodeParser(storyID);
  }

  buildReadyNode(seconds: number): BaseNode {
    return new Sequence([new Wait(seconds), onField((board) => board.playBattleStart())]);
  }

  /** The flag is 1 for a record without rounds, which ends like any other. */
  buildEndParser(_flag: number, ext?: { readonly dyingEntityID?: number }): BaseNode {
    return onField((board) => {
      if (ext?.dyingEntityID) board.updateEntityLife(ext.dyingEntityID, 0);
      board.playBattleEnd();
    });
  }
}
