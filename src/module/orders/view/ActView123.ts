import { ActivityElementLO } from '#config/table/activities';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { titleOf } from '#module/activity/base/activityPictures';
import { ActEntranceView } from '#module/activity/views';
import { TaskView } from '#module/task/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ActView123BuyLevelView, ActView123RewardView } from '../views';
import { isWithoutPass, LevelBoard } from './LevelBoard';

/** Daily Pass: its levels are gained by daily tasks. */
export class ActView123 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView123';
  override isOpaque = true;
  private readonly ui = this.parts({
    lb_time: Label,
    list_rewards: ScrollerListComponent,
    btn_buy: CommonButtonComponent,
    jumpBtn: GameButton,
    allProgressNum: Label,
    bonus_points_pro_bar: ProgressBar,
    lb_use: Label,
    mult_lb: Label,
    buyWords: Node,
    img_pb_icon: GameSprite,
    lb_tip: Label,
  });
  private board!: LevelBoard;

  override init(): void {
    this.board = new LevelBoard(this.ui, this.act, () => this.close());
  }

  override initRunData(): void {
    this.board.begin();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (isWithoutPass(this.code)) clock.after(0, () => this.close());
    if (!this.board.draw()) return;
    const title = titleOf(this.code);
    if (title !== undefined) {
      this.ui.lb_tip.string = i18n('Ps:完成日常任务可获得提升${0}的经验', i18n(title || '战令'));
    }
    const [[icon = 'llzl_icon_zlhz'] = []] = this.elements;
    this.ui.img_pb_icon.source = ResPathUtils.getActivityExtPath(ActivityType.ExperienceWarOrder, icon);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, () => {
      const params = { activityCode: this.code };
      this.board.onBuy({
        levels: () => UIMgr.Ins.open(ActView123BuyLevelView, UILayerType.View, params),
        order: () => UIMgr.Ins.open(ActView123RewardView, UILayerType.View, params),
      });
    });
    this.onTap(this.ui.jumpBtn, () => {
      UIMgr.Ins.close(ActEntranceView);
      UIMgr.Ins.open(TaskView, UILayerType.View);
    });
  }

  private get elements(): readonly (readonly string[])[] {
    const element = readJson(ActivityElementLO.get(this.code)?.element);
    return Array.isArray(element) ? element : [];
  }
}
