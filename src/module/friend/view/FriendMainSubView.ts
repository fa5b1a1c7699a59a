import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { constAmounts, constNumber } from '#config/constants';
import { VipLO } from '#config/table/shops';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { FriendGiftType } from '#proxy/proto/FriendProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { FriendEventType, FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';
import { type FriendRow, hasHeart, rowsFor } from '../friendRows';
import { ShelfCan } from '../items/ShelfCan';
import { FriendViewType } from '../types';
import { FriendCanInfoPanel, FriendCanRecordPanel } from '../views';

export interface FriendPageData {
  viewType?: FriendViewType;
}

/** Events that redraw the page. */
const { INFO_UPDATE, REQUEST_UPDATE, CAN_UPDATE, GIFT_UPDATE, RECOMMEND_UPDATE, PET_UPDATE } =
  FriendEventType;

/** A page of the friends' window: friends, cans, requests, recommended players, or friends on the host platform. */
export class FriendMainSubView extends BaseView<FriendPageData | undefined> {
  override skinName = 'friend/prefabs/subviews/friendMainSubView';
  private readonly ui = this.parts({
    friendList: ScrollerListComponent,
    requestList: ScrollerListComponent,
    recommendList: ScrollerListComponent,
    canList: ScrollerListComponent,
    gp_friendNum: Node,
    lb_friendNum: Label,
    record_btn: GameButton,
    btn_giftAll: GameButton,
    gp_request: Node,
    btn_agreeAll: GameButton,
    btn_regectAll: GameButton,
    gp_recommend: Node,
    btn_refresh: ColorCostBtnComponent,
    lb_refreshTime: Label,
    gp_cans: Node,
    gp_can0: ShelfCan,
    gp_can1: ShelfCan,
    gp_can2: ShelfCan,
    gp_noCan: Node,
    gp_wxGame: Node,
    btn_addMe: GameButton,
  });
  private _curViewType = FriendViewType.Friend;

  override updateView(data?: FriendPageData): void {
    this._curViewType = data?.viewType ?? this._curViewType;
    this.draw(true);
  }

  override addEvents(): void {
    const { ui } = this;
    const store = FriendModule.Ins;
    for (const event of [
      INFO_UPDATE,
      REQUEST_UPDATE,
      CAN_UPDATE,
      GIFT_UPDATE,
      RECOMMEND_UPDATE,
      PET_UPDATE,
    ] as const) {
      this.hear(store, event, () => this.draw());
    }
    this.onTap(ui.record_btn, () => UIMgr.Ins.open(FriendCanRecordPanel, UILayerType.View));
    this.onTap(ui.btn_giftAll, this.onGiftAll);
    this.onTap(ui.btn_agreeAll, () => friendRequests.agree(0));
    this.onTap(ui.btn_regectAll, () => friendRequests.reject(0));
    this.onTap(ui.btn_refresh, this.onRefresh);
    this.onTap(ui.btn_addMe, () =>
      SDKMgr.Ins.sdk.share({
        type: ON_SHOW_DATA_TYPE.AddFriend,
        friendId: PlayerModule.Ins.playerInfo?.playerId,
      }),
    );
    for (const place of this.shelf) this.onTap(place, () => this.openCan(place));
    // The button's picture is smaller than its touch area.
    showDot(this, NoticeType.Friend_Record, ui.record_btn.node, { x: 26, y: 22, showNum: false });
    showDot(this, NoticeType.Friend_Gift, ui.btn_giftAll.node, { showNum: false });
    showDot(this, NoticeType.Friend_Request, ui.btn_agreeAll.node, { showNum: false });
    this.timers.every(1, this.drawRefresh, clock);
  }

  private get shelf(): readonly ShelfCan[] {
    const { gp_can0, gp_can1, gp_can2 } = this.ui;
    return [gp_can0, gp_can1, gp_can2];
  }

  private get lists() {
    const { friendList, requestList, recommendList, canList } = this.ui;
    return new Map([
      [FriendViewType.Friend, friendList],
      [FriendViewType.Request, requestList],
      [FriendViewType.Recommend, recommendList],
      [FriendViewType.Can, canList],
    ]);
  }

  /** Redraws the page. Unless it was just opened, its list keeps its scroll position. */
  private draw(isNewPage = false): void {
    const { ui, _curViewType: page } = this;
    const rows = rowsFor(page);
    for (const [type, list] of this.lists) {
      list.node.active = type === page;
      if (type !== page) continue;
      list.setData(rows, { keepPlace: !isNewPage });
    }
    ui.gp_cans.active = page === FriendViewType.Can;
    ui.btn_giftAll.node.active = page === FriendViewType.Friend;
    ui.gp_friendNum.active = page === FriendViewType.Friend;
    ui.gp_request.active = page === FriendViewType.Request && rows.length > 0;
    ui.gp_recommend.active = page === FriendViewType.Recommend;
    ui.gp_wxGame.active = page === FriendViewType.WxGame;
    if (page === FriendViewType.Friend) this.drawFriends(rows);
    if (page === FriendViewType.Can) this.drawShelf();
    this.drawRefresh();
  }

  private drawFriends(rows: readonly FriendRow[]): void {
    const maxFriends = VipLO.get(PlayerModule.Ins.playerVip.vipLevel)?.friendMaxNum ?? 0;
    this.ui.lb_friendNum.string = `${FriendModule.Ins.friendList.length}/${maxFriends}`;
    UIUtils.setGrey(this.ui.btn_giftAll.node, !rows.some(hasHeart));
  }

  private drawShelf(): void {
    const { selfCans } = FriendModule.Ins;
    this.ui.gp_noCan.active = !selfCans.length;
    for (const [i, place] of this.shelf.entries()) place.can = selfCans[i];
  }

  /** Shows the price of other recommended players: every few minutes they are free. */
  private drawRefresh(): void {
    if (this._curViewType !== FriendViewType.Recommend) return;
    const { btn_refresh, lb_refreshTime } = this.ui;
    const left = this.secondsUntilFree;
    lb_refreshTime.node.active = left > 0;
    lb_refreshTime.string = left > 0 ? i18n('${0}后免费', TimerManager.getFormatBySecond1(left)) : '';
    btn_refresh.string = left > 0 ? i18n('刷新') : i18n('免费刷新');
    btn_refresh.costs = left > 0 ? this.refreshCosts : [];
  }

  private get secondsUntilFree(): number {
    const interval = constNumber('FriendFreeRefreshInterval');
    return FriendModule.Ins.lFreeDt + interval - TimerManager.getServerTime();
  }

  private get refreshCosts(): readonly Triple[] {
    return constAmounts('FriendRefreshCosts');
  }

  private onRefresh(): void {
    if (this.secondsUntilFree > 0 && !EntityDataLoader.Ins.checkEnough(this.refreshCosts, true)) return;
    friendRequests.refreshRecommended();
  }

  private onGiftAll(): void {
    const canGive = FriendModule.Ins.friendList.some(({ baseInfo }) =>
      FriendModule.Ins.canGiveGift(baseInfo?.playerId ?? 0, FriendGiftType.Heart),
    );
    if (rowsFor(FriendViewType.Friend).some(hasHeart)) friendRequests.exchangeAll(canGive);
    else PopMgr.Ins.show(i18n('没有爱心可以领取或赠送'));
  }

  private openCan({ can, isRipe }: ShelfCan): void {
    if (!can) PopMgr.Ins.show(i18n('没有罐头，快去占领一个吧'));
    else if (isRipe) friendRequests.open(can.canInfo.level);
    else {
      const ownerId = PlayerModule.Ins.playerInfo?.playerId ?? 0;
      UIMgr.Ins.open(FriendCanInfoPanel, UILayerType.View, { canInfo: can.canInfo, ownerId });
    }
  }
}
