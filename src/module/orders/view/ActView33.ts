import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ItemDetailView } from '#module/common/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { ActView33Comp } from '../items/ActView33Comp';
import { ActView33BuyLevelView, ActView33RewardView } from '../views';
import { LevelBoard } from './LevelBoard';
import { PinnedGift } from './PinnedGift';

/** What differs between the passes of the arena and of the field bosses. */
const passes = {
  [ActivityType.ModuleWarOrder]: {
    icon: 'activity/ui/33/auto/common_icon_sjzl',
    tip: 'Ps:每日挑战对手、日结算和周结算可获得经验',
    experience: Experience.EExpTypeSeasonArenaWarOrder,
  },
  [ActivityType.TrialBossOrder]: {
    icon: 'activity/ui/33/auto/common_icon_xsml',
    tip: 'Ps:每日进行挑战BOSS和伤害达标可获得经验',
    experience: Experience.EExpTypeTrialBossWarOrder,
  },
};

/** Arena Pass and Hunter's Pass: their levels are gained by fighting in the arena, or against the field bosses. */
export class ActView33 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView33';
  private readonly ui = this.parts({
    lb_time: Label,
    list_rewards: ScrollerListComponent,
    big_reward: ActView33Comp,
    btn_buy: CommonButtonComponent,
    jumpBtn: GameButton,
    allProgressNum: Label,
    bonus_points_pro_bar: ProgressBar,
    lb_use: Label,
    lb_useIcon: GameSprite,
    mult_lb: Label,
    buyWords: Node,
    img_title: GameSprite,
    lb_title: Label,
    tip_lb: Label,
  });
  private board!: LevelBoard;
  private pinned!: PinnedGift;

  override init(): void {
    this.board = new LevelBoard(this.ui, this.act, () => this.onEnd());
    this.pinned = new PinnedGift(this.ui.list_rewards, this.ui.big_reward);
  }

  override initRunData(): void {
    this.board.begin();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { ui } = this;
    this.decorateTitle(ui.lb_title);
    this.decorateTitleImg(ui.img_title);
    const { icon, tip } = this.pass;
    ui.lb_useIcon.source = icon;
    ui.tip_lb.string = i18n(tip);
    if (this.board.draw()) this.pinned.show(this.board.rows);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, () => {
      const params = { activityCode: this.code };
      this.board.onBuy({
        levels: () => UIMgr.Ins.open(ActView33BuyLevelView, UILayerType.View, params),
        order: () => UIMgr.Ins.open(ActView33RewardView, UILayerType.View, params),
      });
    });
    this.onTap(this.ui.jumpBtn, () => {
      const { experience } = this.pass;
      const data = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeExp, experience);
      if (data) JumpMgr.Ins.jumpTo(ItemDetailView, { data, showAccess: true });
    });
  }

  /** Closes the panel if the last claim has ended the pass. */
  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    super.commonOperationHandle(asked, reply);
    if (asked[0]?.code === this.code && !ActivityModule.Ins.isOpen(this.code)) this.close();
  }

  private get pass() {
    return this.code === ActivityType.TrialBossOrder
      ? passes[ActivityType.TrialBossOrder]
      : passes[ActivityType.ModuleWarOrder];
  }

  /** The pass is over: closes the panel, and requests the data of the next one, which may have begun. */
  private onEnd(): void {
    const { code } = this;
    this.close();
    clock.after(1, () => ActivityModule.Ins.askForData(code));
  }
}
