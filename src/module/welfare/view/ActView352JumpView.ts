import { BaseItem } from '#component/ui/item/BaseItem';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ScreenAct } from '#module/activity/base/ScreenAct';
import { bounty } from '#rules/activities/bounty';
import { i18n } from '#runtime/i18n';

const EFFECTS = 'activity/ui/16/spine';

/** Invitation to the Bounties. It is opened with the activity's code. */
export class ActView352JumpView extends BasePanel<number> {
  override skinName = 'activity/prefabs/views/352/ActView352JumpView';
  private readonly ui = this.parts({
    lb_time: Label,
    gp_rewards: ListView,
    btn_go: GameButton,
    spine1: GameSpine,
    spine2: GameSpine,
    spine3: GameSpine,
  });
  private readonly act = new ScreenAct();

  override initRunData(): void {
    const { spine1, spine2, spine3 } = this.ui;
    spine1.play('ui_fudai_1', false, true);
    for (const [spine, name] of [
      [spine2, 'ui_fudai_2_01'],
      [spine3, 'ui_fudai_2_02'],
    ] as const) {
      spine.source = `${EFFECTS}/${name}/${name}`;
      spine.play(name, true);
    }
  }

  override updateView(code?: number): void {
    if (code) this.act.code = code;
    if (!this.act.code) {
      PopMgr.Ins.show(i18n('请传入活动code'));
      return;
    }
    const { info } = this.act;
    if (!info) return;
    const { ui } = this;
    this.act.countDown((left) => {
      ui.lb_time.string = TimerManager.getFormatBySecond3(left);
    });
    const { kinds } = bounty.config(info.config);
    const rows = kinds.flatMap(({ things: [thing] }) => {
      return thing ? { type: thing[0], code: thing[1] } : [];
    });
    ui.gp_rewards.setData(rows);
    // The items stand for what is counted. They aren't rewards, so they show no number.
    for (const node of ui.gp_rewards.node.children) {
      const cell = node.getComponent(BaseItem);
      if (cell) cell.isShowNumLabel = false;
    }
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_go, () => {
      this.close();
      if (this.act.code) ActivityModule.Ins.openViewByCode(this.act.code);
    });
  }

  override removeEvents(): void {
    this.act.stop();
  }
}
