import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { i18n } from '#runtime/i18n';
import { GuildWarModule } from '../GuildWarModule';
import { GuildWarStartViewShowTime } from '../types/GuildWarType';

/** The banner at the beginning of a battle, which closes by itself. */
export class GuildWarBattleStartView extends GuildBaseView {
  override skinName = 'guild_war/prefabs/view/guild_war_battle_start_view';
  /** The screen below can be used meanwhile. */
  override isBlockInputEvents = false;
  private readonly ui = this.parts({
    round_lb: Label,
    root_node: Node,
    eff_node_01: GameSpine,
    eff_node_02: GameSpine,
  });
  private appearance: Tween<Node> | undefined;

  override initRunData(): void {
    const { round_lb, root_node, eff_node_01, eff_node_02 } = this.ui;
    round_lb.string = i18n('第${0}轮', GuildWarModule.Ins.curRoundPhaseTiemInfo?.roundNum ?? 1);
    this.appearance?.stop();
    root_node.setScale(0.2);
    this.appearance = tween(root_node).to(0.5, { scale: 1 }, { easing: 'InOutBack' }).start();
    eff_node_01.play('ui_bisaikaishi_01', false, true);
    eff_node_02.play('ui_bisaikaishi_02', true, true);
    this.timers.after(GuildWarStartViewShowTime, this.close);
  }

  override onClose(): void {
    this.appearance?.stop();
  }
}
