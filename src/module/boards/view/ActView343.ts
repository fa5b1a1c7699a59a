import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { flash, puff } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { Meanwhile } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { marketDot, openMarket, showMarketDot } from '#module/activity/market';
import { CommonRankAndRewardPanelViewType as Page } from '#module/rank/RankEnumType';
import type { TargetReward } from '#module/rank/RankTab';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { dueIn } from '#rules/activities/activityRule';
import { type DiceCells, diceBoard } from '#rules/activities/diceBoard';
import { list, record, whole } from '#rules/activities/reading';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { ActVIew343Config, type BoardLayout, pointOf, wayFrom } from '../ActVIew343Config';
import { Act343RewardEntity, type Act343RewardEntityVo } from '../items/Act343RewardEntity';
import { Act343RoleEntity } from '../items/Act343RoleEntity';
import type { BoardPlaceVo } from '../items/BoardPlace';
import { Die } from '../items/Die';

/** Reads the numbers thrown from a reply. */
const readThrows = record({ stepList: list(whole) });

/** Seconds of the effect at the figure's destination. */
const LANDING_TIME = 0.5;
/** Speed factors of the animation: for ten throws, and while the player skips the die. */
const [TEN_PACE, SKIP_PACE] = [2, 3];
/** Offset from the point on which the figure stands to the centre of the place's picture. */
const PLACE_OFFSET_Y = -6;

/** Dice boards (Dice, City Dice): the figure walks around the board by the number thrown and gets the reward there. */
export class ActView343 extends BoardView {
  override skinName = 'activity/prefabs/views/Act343/ActView343';
  private readonly ui = this.parts({
    bg_img: GameSprite,
    places: ListView,
    reward_show_layer: ListView,
    role_show_layer: Node,
    role: Act343RoleEntity,
    dice_eff: Die,
    destination_eff: Node,
    landingSign: GameSprite,
    cur_round_lb: Label,
    goalCard: Node,
    goalGold: Node,
    reward_desc_lb: Label,
    round_pro_bar: ProgressBar,
    pro_lb: Label,
    reward_item: BaseItem,
    getImg: Node,
    get_reward_btn: CommonButtonComponent,
    preview_btn: GameButton,
    use_one_btn: ColorCostBtnComponent,
    use_ten_btn: ColorCostBtnComponent,
    conver_btn: GameButton,
    toggle_skip: Toggle,
  });
  private layout: BoardLayout | undefined;
  /** Content of the board as it was last drawn. */
  private drawnContent = '';
  /** Place of the figure, or its destination during a walk. */
  private place = 0;
  private marketDot = 0;
  /** Speed factor of the current turn, for dice and walks. */
  private batchPace = 1;
  private readonly pace = { timeScale: 1 };

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    // Two boards share the page, and each has a market of its own.
    if (params) this.showMarketDot();
    const part = this.act.read(diceBoard);
    if (!part || this.isPlaying) return;
    const { cells, picture } = part.config;
    this.layout = ActVIew343Config[picture];
    this.buildBoard(cells, picture);
    this.place = part.data.id;
    this.placeFigure();
    this.showGoal();
    [this.ui.use_one_btn.cost] = part.config.price;
    [this.ui.use_ten_btn.cost] = times(part.config.price, 10);
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.use_one_btn, () => this.throwDice(1));
    this.onTap(ui.use_ten_btn, () => this.throwDice(10));
    this.onTap(ui.get_reward_btn, this.claimLaps);
    this.hear(ui.goalCard, TouchType.TOUCH_END, this.claimLaps);
    this.onTap(ui.preview_btn, this.previewLaps);
    this.hear(ui.toggle_skip.node, ToggleEvent.Toggled, this.setPace);
    this.onTap(ui.conver_btn, () => openMarket(this.code));
    this.showMarketDot();
  }

  protected override get meanwhile(): Meanwhile {
    return { free: this.ui.toggle_skip.node, tip: i18n('当前正在行进中，不可操作') };
  }

  /** The page may have closed in the middle of a walk. */
  protected override onTurnEnd(): void {
    this.ui.role.stop();
    this.ui.dice_eff.hide();
    stopTweens(this.ui.destination_eff);
    this.ui.destination_eff.active = false;
  }

  private showMarketDot(): void {
    const { node } = this.ui.conver_btn;
    NoticeMgr.Ins.removeNoticeListener(this.marketDot, node);
    this.marketDot = marketDot(this.code);
    showMarketDot(this, this.code, node);
  }

  // --- the board ---

  private buildBoard(cells: DiceCells, picture: string): void {
    const { layout, ui } = this;
    // Amounts of rewards grow with the player's stage.
    const drawnContent = JSON.stringify([cells, EntityDataLoader.stage()]);
    if (!layout || drawnContent === this.drawnContent) return;
    this.drawnContent = drawnContent;
    ui.bg_img.source = `activity/ui/343/${picture}`;
    const places = layout.posArr.map(([stand], place): BoardPlaceVo => {
      const { x, y } = pointOf(layout, stand);
      return { x, y: y + PLACE_OFFSET_Y, isStart: !place };
    });
    ui.places.setData(places);
    const { isFloat, isShowNum, buildScale } = layout;
    ui.reward_show_layer.setData(
      cells.flatMap(({ place: index, gifts: rewardList, building }): Act343RewardEntityVo[] => {
        const [, spot] = layout.posArr[index] ?? [];
        if (!spot) return [];
        const { x, y } = pointOf(layout, spot);
        const buildImgRes = rewardList.length > 1 ? building : '';
        return [
          { index, x, y, zIndex: -Math.floor(y), rewardList, buildImgRes, isFloat, isShowNum, buildScale },
        ];
      }),
    );
  }

  private pointAt(place: number) {
    const { layout } = this;
    const [stand] = layout?.posArr[place % layout.posArr.length] ?? [];
    return layout && stand ? pointOf(layout, stand) : { x: 0, y: 0 };
  }

  private placeFigure(): void {
    this.ui.role.resPath = SummonerUtils.getSummonerSkinPath();
    this.ui.role.standAt(this.pointAt(this.place), this.pointAt(this.place + 1));
  }

  private rewardAt(place: number): Act343RewardEntity | undefined {
    const entities = this.ui.reward_show_layer.node.getComponentsInChildren(Act343RewardEntity);
    return entities.find(({ data }) => data?.index === place);
  }

  // --- throws ---

  private throwDice(throws: 1 | 10): void {
    const price = this.act.read(diceBoard)?.config.price ?? [];
    const costs = times(price, throws);
    if (!costs.length || !EntityDataLoader.Ins.checkEnough(costs, true, EntityGetWayType.Panel)) return;
    this.takeTurn({ times: throws }, (info, end) => {
      this.batchPace = throws > 1 ? TEN_PACE : 1;
      this.setPace();
      this.playThrows(readThrows(info).stepList, end);
    });
  }

  /** Sets the animations' speed, also for those that run. */
  private setPace(): void {
    this.pace.timeScale = this.ui.toggle_skip.isChecked ? SKIP_PACE : this.batchPace;
  }

  private playThrows([steps, ...later]: readonly number[], end: () => void): void {
    const { layout, ui } = this;
    if (steps === undefined || !layout) {
      end();
      return;
    }
    const way = wayFrom(layout, this.place, steps);
    this.place = way.at(-1) ?? this.place;
    const next = () => this.playThrows(later, end);
    const walk = () =>
      ui.role.moveTo(
        way.map((place) => this.pointAt(place)),
        () => this.arrive(later.length === 0, next),
        this.pace,
      );
    if (ui.toggle_skip.isChecked) {
      ui.dice_eff.hide();
      walk();
    } else ui.dice_eff.throw(steps, walk, this.pace);
  }

  /** Plays the effect of the place reached, then calls `next`. While the player skips, the last place has no effect. */
  private arrive(isLast: boolean, next: () => void): void {
    const isSkipping = this.ui.toggle_skip.isChecked;
    const reward = this.rewardAt(this.place);
    if (isSkipping && isLast) next();
    else if (this.place === 0) {
      puff(this.ui.role_show_layer, this.pointAt(0));
      this.playDestinationEff('icon/party-popper', next);
    } else if (reward?.isBuild) {
      if (isSkipping) this.playDestinationEff('icon/wrapped-gift', next);
      else reward.playBuildEff(next);
    } else {
      if (isSkipping) reward?.playIconFloat(this.ui.role_show_layer);
      next();
    }
  }

  private playDestinationEff(sign: string, done: () => void): void {
    const { destination_eff, landingSign } = this.ui;
    landingSign.source = sign;
    const { x, y } = this.pointAt(this.place);
    destination_eff.setPosition(x, y);
    flash(destination_eff, LANDING_TIME).call(done).start();
  }

  // --- laps ---

  private showGoal(): void {
    const { ui } = this;
    const part = this.act.read(diceBoard);
    if (!part) return;
    const { goals } = part.config;
    const { round, targeted } = part.data;
    const next = goals.find(({ laps }) => !targeted.includes(laps));
    const { laps: at = 0, gifts: [gift] = [] } = next ?? goals.at(-1) ?? {};
    const isReady = next !== undefined && round >= at;
    ui.cur_round_lb.string = i18n('第${0}圈@done', round);
    ui.reward_desc_lb.string = i18n('完成${0}圈可获得', at);
    ui.round_pro_bar.progress = next && at ? Math.min(1, round / at) : 1;
    ui.pro_lb.string = next ? `${round}/${at}` : i18n('已完成');
    ui.goalGold.active = isReady;
    ui.get_reward_btn.node.active = isReady;
    ui.preview_btn.node.active = !isReady;
    ui.getImg.active = !next;
    ui.reward_item.isShowNumLabel = next !== undefined;
    ui.reward_item.data = gift;
    // While the reward is ready, a tap on it reaches the card below, which claims it.
    ui.reward_item.touchEnable = !isReady;
    UIUtils.setGrey(ui.reward_item.node, !next);
  }

  private claimLaps(): void {
    const [due] = dueIn(diceBoard, this.act.read(diceBoard));
    if (due) this.act.claim({ id: due[0] });
  }

  private previewLaps(): void {
    const viewConfig = [
      {
        viewType: Page.SHOW_REWARD,
        titleBar: { title_01: '圈数', title_02: '奖励' },
        titleStr: '奖励详情',
        getRewardList: () => this.lapRewards(),
      },
    ];
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { viewConfig });
  }

  /** Goals of the pages that are claimed, and of the next page. */
  private lapRewards(): TargetReward[] {
    const part = this.act.read(diceBoard);
    if (!part) return [];
    const { goals, pageSize } = part.config;
    const size = pageSize || goals.length;
    const pages = Math.floor((part.data.targeted.length || 1) / size) + 1;
    return goals.slice(0, pages * size).map(({ laps, gifts }) => ({
      targetDesc: i18n('第${0}圈', laps),
      rewards: gifts,
      additionData: { id: laps },
      isReceive: false,
    }));
  }
}
