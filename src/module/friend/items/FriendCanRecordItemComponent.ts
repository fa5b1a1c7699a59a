import { FriendCansLO } from '#config/table/friends';
import { TimerManager } from '#core/utils/time/TimerManager';
import { escapeRichText } from '#engine/text/escapeRichText';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleModule } from '#module/battle/BattleModule';
import { isMe } from '#module/player/isMe';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { CanRecord_Friend_S2C } from '#proxy/proto/FriendProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { takeRevenge } from '../canActions';
import { DuelSide } from './DuelSide';

/** Texts by whether the player attacked, and whether the player won. */
const sentences = {
  attack: { won: '你成功抢夺${0}的${1}！', lost: '你尝试抢夺${0}的${1}，但是失败了。' },
  defence: { won: '${0}尝试抢夺你的${1}，但是失败了。', lost: '${0}成功抢夺你的${1}，赶紧复仇吧！' },
};

/** Record of a fight over a can, with the player on the left. Players can fight for cans that they have lost. */
export class FriendCanRecordItemComponent extends BaseItemRender<CanRecord_Friend_S2C> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    lb_desc: GameRichText,
    win_player: DuelSide,
    lose_player: DuelSide,
    can_icon: GameSprite,
    img_flag: GameSprite,
    lb_time: Label,
    record_btn: GameButton,
    btn_revenge: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.record_btn, () => BattleModule.Ins.playBack(this.data.battleUuid));
    this.onTap(this.ui.btn_revenge, () => takeRevenge(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { cBaseInfo, bBaseInfo, lTeam, rTeam, level, result, dt } = data;
    const isAttack = isMe(cBaseInfo?.playerId);
    const isWon = isAttack === (result === BattleOutcome.EBattleResultWin);
    const isRobbed = !isAttack && !isWon;
    const row = FriendCansLO.get(level);
    const other = escapeRichText(shownName((isAttack ? bBaseInfo : cBaseInfo)?.name));
    const can = `<color=#b06131>${row?.name ?? ''}</color>`;
    ui.lb_desc.string = i18n(sentences[isAttack ? 'attack' : 'defence'][isWon ? 'won' : 'lost'], other, can);
    ui.img_bg.source = isRobbed ? 'kit/card_gold' : 'kit/card';
    ui.can_icon.source = ResPathUtils.getShuzhiPath(row?.icon);
    ui.img_flag.source = `friend/ui/${isWon ? 'gt_img_qizhisheng' : 'gt_img_qizhibai'}`;
    ui.lb_time.string = TimerManager.getFormatBySecond5(dt);
    ui.btn_revenge.node.active = isRobbed;
    ui.win_player.show(isAttack ? cBaseInfo : bBaseInfo, isAttack ? lTeam : rTeam);
    ui.lose_player.show(isAttack ? bBaseInfo : cBaseInfo, isAttack ? rTeam : lTeam);
  }
}
