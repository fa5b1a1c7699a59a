import type { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import type { GameRichText } from '#extension/game/GameRichText';
import type { GameSprite } from '#extension/game/GameSprite';
import { PlayerModule } from '#module/player/PlayerModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BaseInfo_GameDef_S2C, BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';

interface DuelSide {
  readonly head: PlayerHeadDataComponent;
  readonly name: Label;
  readonly score: GameRichText;
  readonly result: GameSprite;
}

export interface DuelParts {
  readonly left: DuelSide;
  readonly right: DuelSide;
  readonly ground: GameSprite;
  readonly date: Label;
}

/** Fills the row of a past fight, with the player on the left. `won` and `lost` are pictures for the sides' results. */
export function drawDuel(
  { left, right, ground, date }: DuelParts,
  record: BattleRecord_GameDef_S2C,
  won: string,
  lost: string,
): void {
  const { attackBaseInfo, attackKeyStr, defenceBaseInfo, defenceKeyStr, result, battleDt } = record;
  const sides: [BaseInfo_GameDef_S2C | undefined, string][] = [
    [attackBaseInfo, attackKeyStr],
    [defenceBaseInfo, defenceKeyStr],
  ];
  const isAttacker = attackBaseInfo?.playerId === PlayerModule.Ins.playerInfo?.playerId;
  if (!isAttacker) sides.reverse();
  for (const [i, { head, name, score }] of [left, right].entries()) {
    const [baseInfo, values] = sides[i];
    head.data = { baseInfo };
    name.string = baseInfo?.name ?? '';
    score.string = scoreText(values);
  }
  const isDecided = result === BattleOutcome.EBattleResultWin || result === BattleOutcome.EBattleResultLose;
  const isWon = (result === BattleOutcome.EBattleResultWin) === isAttacker;
  left.result.source = isDecided ? (isWon ? won : lost) : '';
  right.result.source = isDecided ? (isWon ? lost : won) : '';
  ground.node.scaleX = isDecided && !isWon ? -1 : 1;
  // Without the year and the seconds.
  date.string = TimerManager.getFormatBySecond5(Number(battleDt)).slice(5, 16);
}

/** Points after the fight, and their change in brackets. */
function scoreText(values: string): string {
  const { rKey = 0, pKey = 0 } = readJson<{ rKey?: number; pKey?: number }>(values || '{}');
  const change = rKey - pKey;
  const [color, sign] = change < 0 ? ['#FF4E4E', ''] : ['#47d222', '+'];
  return (
    i18n('<color=#F5C84C>积分：${0}</color>', rKey) +
    `<color=${color}><outline color=#000000 width=1>(${sign}${change})</outline></color>`
  );
}
