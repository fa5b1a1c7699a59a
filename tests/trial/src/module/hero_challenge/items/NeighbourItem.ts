import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { BattleModule } from '#module/battle/BattleModule';
import { i18n } from '#runtime/i18n';
import type { Neighbour_HeroChallenge_S2C as Neighbour } from '../../../proxy/proto/HeroChallengeProto';
import { HeroChallengeModule } from '../HeroChallengeModule';

/** A neighbour's row: the outcome of the last fight, and buttons for its replay, a gift and a new fight. */
export class NeighbourItem extends BaseItemRender<Neighbour> {
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    lb_name: Label,
    lb_last: Label,
    btn_replay: GameButton,
    btn_gift: GameButton,
    btn_fight: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    const { ui } = this;
    const id = () => this.data.baseInfo?.playerId ?? 0;
    this.onTap(ui.btn_fight, () => HeroChallengeModule.Ins.challenge(id()));
    this.onTap(ui.btn_gift, () => this.data.hasGift || HeroChallengeModule.Ins.sendGift(id()));
    this.onTap(ui.btn_replay, () => BattleModule.Ins.playBack(this.data.battleUuid));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, battleUuid, hasWon, hasGift } = this.data;
    ui.playerHead.data = { baseInfo };
    ui.lb_name.string = baseInfo?.name ?? '';
    ui.lb_last.string = i18n(battleUuid ? (hasWon ? '你赢了' : '你输了') : '还没有交过手');
    ui.btn_replay.node.active = battleUuid !== '';
    UIUtils.setGrey(ui.btn_gift.node, hasGift);
  }
}
