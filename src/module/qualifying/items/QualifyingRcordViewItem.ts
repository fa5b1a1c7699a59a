import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleModule } from '#module/battle/BattleModule';
import { PlayerModule } from '#module/player/PlayerModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { oldLevels } from '../oldLevels';
import { QualifyingBlockArrestTips } from '../QualifyingEnum';
import { QualifyingUtils } from '../QualifyingUtils';

const [WON_PICTURE, LOST_PICTURE] = ['qualifying/ui/auto/gj_img_shengli', 'qualifying/ui/auto/gj_img_shibai'];

/** A past match with a button to replay it. The player is on the left, even if he was challenged. */
export class QualifyingRcordViewItem extends BaseItemRender<{ record: BattleRecord_GameDef_S2C }> {
  private readonly ui = this.parts({
    leftPlayerHead: PlayerHeadDataComponent,
    leftPlayerName: Label,
    leftPlayerStage: GameRichText,
    rightPlayerHead: PlayerHeadDataComponent,
    rightPlayerName: Label,
    rightPlayerStage: GameRichText,
    battleDate: Label,
    leftResultImg: GameSprite,
    rightResultImg: GameSprite,
    itemBg: GameSprite,
    watchBtn: GameButton,
  });

  override onLoad(): void {
    super.onLoad();
    for (const head of [this.ui.leftPlayerHead, this.ui.rightPlayerHead]) {
      head.blockArrest = true;
      head.blockArrestTips = i18n(QualifyingBlockArrestTips);
    }
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.watchBtn, () => BattleModule.Ins.playBack(this.data.record.battleUuid));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { record } = this.data;
    const { attackBaseInfo, defenceBaseInfo, result, battleDt } = record;
    const [attackLevel, defenceLevel] = oldLevels(record) ?? [0, 0];
    const sides = [
      { baseInfo: attackBaseInfo, level: attackLevel },
      { baseInfo: defenceBaseInfo, level: defenceLevel },
    ];
    if (attackBaseInfo?.playerId !== PlayerModule.Ins.playerInfo?.playerId) sides.reverse();
    const places = [
      [ui.leftPlayerHead, ui.leftPlayerName, ui.leftPlayerStage],
      [ui.rightPlayerHead, ui.rightPlayerName, ui.rightPlayerStage],
    ] as const;
    for (const [i, [head, name, stage]] of places.entries()) {
      const { baseInfo, level } = sides[i];
      head.data = { baseInfo };
      name.string = baseInfo?.name ?? '';
      stage.string = QualifyingUtils.getLevelCfg(level)?.strName ?? '';
    }
    // `result` is the player's result, even if he was challenged.
    const isKnown = result === BattleOutcome.EBattleResultWin || result === BattleOutcome.EBattleResultLose;
    const isLost = result === BattleOutcome.EBattleResultLose;
    ui.leftResultImg.source = isKnown ? (isLost ? LOST_PICTURE : WON_PICTURE) : '';
    ui.rightResultImg.source = isKnown ? (isLost ? WON_PICTURE : LOST_PICTURE) : '';
    ui.itemBg.node.scaleX = isLost ? -1 : 1;
    ui.battleDate.string = TimerManager.getFormatBySecond5(Number(battleDt));
  }
}
