import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { flash, pop, puff } from '#component/effect/motions';
import type { Triple } from '#config/column/columns';
import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { CommonModule } from '#module/common/CommonModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { dueIn } from '#rules/activities/activityRule';
import { type IntimateFriend, intimacy, stageOf } from '#rules/activities/intimacy';
import { i18n } from '#runtime/i18n';
import type { ActView355Gift } from '../items/ActView355GiftItem';
import type { ActView355Hero } from '../items/ActView355HeroItem';
import type { ActView355Reward } from '../items/ActView355RewardItem';

const epithets = ['闭月羞花', '国色天香', '一笑倾城'];
/** Affection needed for each stage. */
const STAGE_LENGTH = 100;
const DONT_ASK_KEY = 'ActView355';
/** Seconds of a gift's flight to the hero, and of the effect at its end. */
const [FLIGHT_TIME, THANKS_TIME] = [0.35, 0.55];
/** Heights at which the flight begins and ends. */
const [FLIGHT_START_Y, FLIGHT_END_Y] = [-330, 40];

/** Affection: gifts raise a hero's affection for the player, and each stage brings a reward. */
export class ActView355 extends BoardView {
  override skinName = 'activity/prefabs/views/ActView355';
  private readonly ui = this.parts({
    role_model: HeroDynamicModel,
    lb_name: Label,
    lb_desc: Label,
    lb_level: Label,
    round_pro_bar: commonProgressBar,
    reward_list: ListView,
    scl_hero_choice: ListView,
    scl_gift_choice: ListView,
    intimacy: Node,
    lb_intimacy: Label,
    btn_give: ColorCostBtnComponent,
    role_spine: Node,
    flyingGift: GameSprite,
  });
  private curHeroItemIndex = 0;
  /** Index of the selected gift; -1: none. */
  private curGiftItemIndex = -1;
  private flight: Tween<Node> | undefined;

  override initRunData(params: ActivityOpenData): void {
    super.initRunData(params);
    this.curGiftItemIndex = -1;
    this.ui.intimacy.active = false;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (!this.act.read(intimacy) || this.isPlaying) return;
    this.updateRoleSpine();
    this.updateProgressBar();
    this.updateHeroList();
    this.updateGiftList();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.hear(ui.scl_hero_choice, ListEvent.ListItemTouched, this._onHeroListItemTap);
    this.hear(ui.scl_gift_choice, ListEvent.ListItemTouched, this._onGiftListItemTap);
    this.hear(ui.reward_list.node, TouchType.TOUCH_END, this._onClickReceiveBtn);
    this.onTap(ui.btn_give, this._onClickGiveBtn);
  }

  protected override onTurnEnd(): void {
    this.flight?.stop();
    this.ui.flyingGift.node.active = false;
    this.ui.role_spine.active = false;
  }

  // --- the selected hero ---

  private get friends(): readonly IntimateFriend[] {
    return this.act.read(intimacy)?.config ?? [];
  }

  private get friend(): IntimateFriend | undefined {
    return this.friends[this.curHeroItemIndex];
  }

  /** The player's progress with the selected hero. */
  private get bond() {
    const { hero, stages = [] } = this.friend ?? {};
    const record = this.act.read(intimacy)?.data.find(({ id }) => id === hero);
    const claimed = record?.rewardInfo.length ?? 0;
    const reached = record?.intimacy ?? 0;
    const isOver = stages.length > 0 && claimed >= stages.length;
    const { intimacy: target = 0, gifts = [] } = stages[Math.min(claimed, stages.length - 1)] ?? {};
    const before = stages[claimed - 1]?.intimacy ?? 0;
    /** Whether further gifts bring nothing, as all stages are reached or claimed. */
    const isFull = isOver || reached >= (stages.at(-1)?.intimacy ?? Number.POSITIVE_INFINITY);
    const isReady = !isOver && reached >= target;
    return { claimed, reached, isOver, isFull, target, gifts, before, isReady };
  }

  private updateRoleSpine(): void {
    const { ui, friend } = this;
    const hero =
      friend && EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, friend.hero);
    if (friend && ui.role_model.code !== friend.hero) ui.role_model.code = friend.hero;
    ui.lb_name.string = hero?.name ?? '';
    ui.lb_desc.string = i18n(epithets[this.curHeroItemIndex] ?? '');
  }

  private updateProgressBar(): void {
    const { claimed, reached, before, gifts, isReady } = this.bond;
    this.ui.lb_level.string = String(claimed + 1);
    this.ui.round_pro_bar.init(reached - before, STAGE_LENGTH);
    this.ui.reward_list.setData(gifts.map((reward): ActView355Reward => ({ reward, isFinish: isReady })));
  }

  private updateHeroList(): void {
    const due = new Set(dueIn(intimacy, this.act.read(intimacy)).map(([id]) => id));
    const heroes = this.friends.map(
      ({ hero: code, stages }, place): ActView355Hero => ({
        code,
        isSelect: place === this.curHeroItemIndex,
        redPoint: stages.some((stage) => due.has(stageOf(code, stage.intimacy))),
      }),
    );
    this.ui.scl_hero_choice.setData(heroes);
  }

  private updateGiftList(): void {
    const highestGain = Math.max(...this.friends.flatMap(({ presents }) => presents.map(({ gain }) => gain)));
    const { presents = [] } = this.friend ?? {};
    const choices = presents.map(
      ({ thing: reward, gain: initmacy }, place): ActView355Gift => ({
        reward,
        initmacy,
        special: initmacy === highestGain,
        isSelect: place === this.curGiftItemIndex,
      }),
    );
    this.ui.scl_gift_choice.setData(choices);
    const { thing: gift, gain } = presents[this.curGiftItemIndex] ?? {};
    this.ui.btn_give.costs = gift ? [gift] : [];
    this.ui.lb_intimacy.string = i18n('亲密度+${0}', gain ?? 0);
  }

  private _onHeroListItemTap(index: number): void {
    if (index === this.curHeroItemIndex) return;
    this.curHeroItemIndex = index;
    this.curGiftItemIndex = -1;
    this.ui.intimacy.active = false;
    this.updateView();
  }

  private _onGiftListItemTap(index: number): void {
    this.curGiftItemIndex = index;
    this.updateGiftList();
    pop(this.ui.intimacy).start();
  }

  // --- giving and getting ---

  private _onClickGiveBtn(): void {
    const { friend } = this;
    const gift = friend?.presents[this.curGiftItemIndex]?.thing;
    if (!friend || !gift) PopMgr.Ins.show(i18n('请先选择赠送道具'));
    else if (!EntityDataLoader.Ins.checkEnough([gift], true, EntityGetWayType.Panel)) return;
    else if (!this.bond.isFull) this.give(friend.hero, gift);
    else {
      CommonModule.Ins.showCommonTip({
        activityCode: this.code,
        cost: [gift],
        costTips: i18n('。此女神亲密度已达最大值，后续无奖励，是否继续赠送物品？'),
        cb: true,
        source: DONT_ASK_KEY,
        onConfirm: () => this.give(friend.hero, gift),
      });
    }
  }

  /** Gives `itemId` to the hero `id`, even if the player has selected something else since the tap. */
  private give(id: number, gift: Triple): void {
    const [, itemId] = gift;
    this.takeTurn({ id, itemId }, (_, end) => {
      const { flyingGift, role_spine } = this.ui;
      flyingGift.source = EntityDataLoader.Ins.iconOf(gift);
      this.flight = tween(flyingGift.node)
        .set({ active: true, y: FLIGHT_START_Y, scale: 1.2, opacity: 255 })
        .to(FLIGHT_TIME, { y: FLIGHT_END_Y, scale: 0.7 }, { easing: 'OutQuad' })
        .set({ active: false })
        .call(() => puff(role_spine.parent ?? role_spine, role_spine.position, 'icon/red-heart'))
        .sequence(flash(role_spine, THANKS_TIME))
        .call(end)
        .start();
    });
  }

  private _onClickReceiveBtn(): void {
    const { friend, bond } = this;
    if (!friend) return;
    if (bond.isOver) PopMgr.Ins.show(i18n('已达到最大等级，奖励已领取'));
    else if (!bond.isReady) PopMgr.Ins.show(i18n('亲密度不足'));
    else this.act.claim({ id: friend.hero, target: bond.target });
  }
}
