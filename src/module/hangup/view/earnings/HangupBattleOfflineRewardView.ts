import { BaseItem } from '#component/ui/item/BaseItem';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { DealOfflineHangUpR_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { i18n } from '#runtime/i18n';
import { type LateUpdateHandler, UpdateMgr } from '#runtime/UpdateMgr';
import { HangUpModule } from '../../HangUpModule';
import { HangupPathUtils } from '../../HangupPathUtils';
import { landPicture } from '../../landPicture';
import { Journey } from './Journey';
import { REWARD_MONSTERS } from './MonsterRun';
import { RewardFlights } from './RewardFlights';

export interface OfflineProgress {
  readonly s2c: Pick<DealOfflineHangUpR_HangUpSystem_S2C, 'clientReward' | 'sectionId'>;
  /** Stage that the team had reached when the player returned; the current one by default. */
  readonly stage?: number;
}

/** Seconds after which everything is shown, even if the animation got stuck. */
const ANIMATION_TIMEOUT = 9;

/** Welcomes the player back, with the stages and rewards that the team won meanwhile. The stores already have them. */
export class HangupBattleOfflineRewardView extends BasePanel<OfflineProgress> implements LateUpdateHandler {
  override skinName = 'hangup/prefabs/view/hangupBattleOfflineRewardView';
  private readonly ui = this.parts({
    lb_level1: Label,
    lb_level2: Label,
    lb_desc2: Label,
    gp_reward: Node,
    blueButton: GameButton,
    ScrollView_reward: ListView,
    poList: Node,
    ground: GameSprite,
    effect3: GameSpine,
    leftPopper: Node,
    rightPopper: Node,
  });
  private journey!: Journey;
  private flights!: RewardFlights;
  private landed = 0;

  override init(root: Node): void {
    this.journey = new Journey(this.ui.effect3, (index, monster) => this.onHit(index, monster));
    this.flights = new RewardFlights(root, this.ui.ScrollView_reward);
  }

  override initRunData({ s2c, stage: reached }: OfflineProgress): void {
    const { ui } = this;
    const stage = reached ?? HangUpModule.Ins.section;
    const rewards = EntityDataParser.Ins.getRewardFromSClientReward(s2c.clientReward)?.rewardList.entites;
    ui.ground.source = landPicture(stage);
    ui.lb_level1.string = i18n('第${0}关', Math.max(1, stage - s2c.sectionId));
    ui.lb_level2.string = i18n('第${0}关', stage);
    ui.lb_desc2.string = i18n('闯关进度：${0}', s2c.sectionId);
    ui.ScrollView_reward.setData(Array.from(rewards ?? [], ({ entity }) => entity));
    this.landed = 0;
    this.lightStars(-1);
    this.showNumbers(false);
    for (const node of this.finalNodes) node.active = false;
    this.flights.clear();
    this.journey.start();
    this.timers.after(ANIMATION_TIMEOUT, this.finish);
  }

  override addEvents(): void {
    this.onTap(this.ui.blueButton, () => this.close());
    UpdateMgr.addLateUpdateHandler(this);
  }

  override removeEvents(): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.journey.stop();
    this.flights.clear();
  }

  onLateUpdate(dt: number): void {
    this.journey.update(dt);
  }

  private onHit(index: number, monster: Node): void {
    this.lightStars(index);
    this.flights.send(monster, () => {
      this.landed++;
      if (this.landed === REWARD_MONSTERS) this.finish();
    });
  }

  /** Nodes that appear at the end of the animation. */
  private get finalNodes(): readonly Node[] {
    const { blueButton, leftPopper, rightPopper } = this.ui;
    return [blueButton.node, leftPopper, rightPopper];
  }

  private finish(): void {
    this.timers.stop(this.finish);
    this.showNumbers(true);
    this.lightStars(REWARD_MONSTERS - 1);
    for (const node of this.finalNodes) {
      node.active = true;
      node.setScale(0.3);
      tween(node).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }).start();
    }
  }

  private showNumbers(on: boolean): void {
    const { ScrollView_reward } = this.ui;
    for (let i = 0; i < ScrollView_reward.dataProvider.length; i++) {
      const item = ScrollView_reward.getItemByIndex(i)?.getComponent(BaseItem);
      if (item) item.isShowNumLabel = on;
    }
  }

  /** Lights the stars for the monsters up to this index; -1 for none. */
  private lightStars(index: number): void {
    const { children } = this.ui.poList;
    const lit = Math.ceil(((index + 1) / REWARD_MONSTERS) * children.length);
    for (const [i, star] of children.entries()) {
      const picture = star.getComponent(GameSprite);
      if (picture)
        picture.source = HangupPathUtils.getUIPath(i < lit ? 'lxcg_img_gqdian2' : 'lxcg_img_gqdian');
    }
  }
}
