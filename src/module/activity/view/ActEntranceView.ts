import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { ModuleHelpLO } from '#config/table/guide';
import { GradientBackground, type GradientColors } from '#engine/effects/GradientBackground';
import { TouchType } from '#engine/input/EventTouch';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import type { ViewRef } from '#framework/view/viewRef';
import { CommonRulerHelperView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { any, columns, list, whole } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { ActivityConfig, type ActivityImg, type ActRegistration } from '../ActivityConfig';
import { ActivityEntranceTabBarConfig, type EntranceTabBar } from '../ActivityEntranceTabBarConfig';
import { ActivityModule } from '../ActivityModule';
import { ActEntranceBgColor, ActivityModuleEventType, type Meanwhile } from '../ActivityModuleEventType';
import type { ActivityOpenData } from '../base/ActivityOpenData';
import { entrancePicture, titleOf } from '../base/activityPictures';
import { EntranceArrow } from '../component/EntranceArrow';

export { ActEntranceBgColor };

export interface ActEntranceData {
  /** The entrance whose activities the strip of icons shows. */
  entrance?: number;
  /** The activity to show. */
  code?: number;
  /** Parameters of the activity's page. */
  viewParams?: ActivityOpenData;
  /** Rebuilds the strip of icons. */
  updateTop?: boolean;
}

/** Reads the codes of the activities behind the tabs, if an activity's configuration names them. */
const tabPages = list(columns(any, any, any, any, any, { codes: list(whole) }));

interface StripItem extends TabItemData {
  /** The activity's code, by which the icon keeps its cell. */
  readonly alterOptiId: number;
  vo: ActivityImg;
}

const tiling = { x: 7, y: 2, z: 0, w: 0 };
const backgrounds: Readonly<Record<ActEntranceBgColor, GradientColors>> = {
  [ActEntranceBgColor.DeepBrown]: {
    begin_color: '#5B4C52',
    mid_color: '#67514C',
    end_color: '#6E5249',
    mid_pos: 0.5,
    repeat_tex_tiling: tiling,
  },
  [ActEntranceBgColor.LightBrown]: {
    begin_color: '#BC9264',
    mid_color: '#F0C183',
    end_color: '#B07957',
    mid_pos: 0.7,
    repeat_tex_tiling: tiling,
  },
  [ActEntranceBgColor.Purple]: {
    begin_color: '#63587A',
    mid_color: '#6A5F84',
    end_color: '#4D4362',
    mid_pos: 0.7,
    repeat_tex_tiling: tiling,
  },
};

const BAR_GAP = 35;
/** Width of a tab, and the right margin of the tab bar, which aligns it with the page's content. */
const [TAB_WIDTH, TABS_RIGHT] = [130, 56];
/** Number of icons that the strip shows at once. */
const VISIBLE_ICONS = 5;

/** Window of an entrance: a strip of icons, one per activity, and below it the page of the selected one. */
export class ActEntranceView extends BaseView<ActEntranceData> {
  override skinName = 'activity/prefabs/ActEntranceView';
  override isOpaque = true;
  private readonly ui = this.parts({
    img_bg2: GradientBackground,
    list_topItems: ScrollerListComponent,
    gp_content: ViewStackComponent,
    resourceBar: ResourceBarComponent,
    redPoint_scroll: EntranceArrow,
    blockNode: Node,
    gp_top: Node,
    tabBar_actview: TabBarComponent,
    block_List: Node,
    btn_help: GameButton,
  });
  /** 0: none. */
  curActCode = 0;
  curEntrance = 0;
  private meanwhile: Meanwhile = {};
  private dataProvider: StripItem[] = [];
  private tabs: EntranceTabBar | undefined;
  private curTabBarIndex = 0;
  private needUseCode: readonly number[] = [];

  override init(): void {
    this.setBgColor(ActEntranceBgColor.LightBrown);
  }

  override initRunData(): void {
    const store = ActivityModule.Ins;
    // Added before `updateView`, because a page that has been loaded before opens there and sends these events at once.
    this.hear(store, ActivityModuleEventType.CHANGE_ENTR_BG_COLOR, this.setBgColor);
    this.hear(store, ActivityModuleEventType.BLOCkVIEW, this.setBlockActive);
    this.hear(store, ActivityModuleEventType.BLOCkVIEW_LIST, this.setListBlock);
    this.ui.blockNode.touchRule = (at) => !this.meanwhile.free?.holds(at);
    this.unblock();
  }

  override updateView(params: ActEntranceData = {}): void {
    this.ui.gp_top.active = true;
    this.unblock();
    if (params.code) this.curActCode = params.code;
    if (params.entrance) this.curEntrance = params.entrance;
    if (params.updateTop || params.entrance) this.fillStrip();
    const config = ActivityConfig.Ins.getConfig(this.curActCode);
    if (!config) {
      this.log(`未找到活动${this.curActCode}的配置`);
      return;
    }
    this.showTabs();
    const tab = this.tabs?.codeIndex?.indexOf(params.viewParams?.tab ?? 0) ?? 0;
    if (tab > 0) this.ui.tabBar_actview.setIndex(tab);
    else this.showPage(config, { ...params.viewParams, activityCode: this.curActCode });
  }

  override addEvents(): void {
    const { ui } = this;
    const store = ActivityModule.Ins;
    this.hear(ui.list_topItems, ListEvent.ItemTapped, (_, item) => this.onItemTap(item as StripItem));
    this.onTap(ui.btn_help, this.onHelp);
    this.hear(store, ActivityModuleEventType.UPDATE_ENTR_VIEW, this.onNeedToUpdateView);
    // Other activities may run on the new day. The page redraws by itself.
    this.hear(store, ActivityModuleEventType.NEW_DAY, () => this.fillStrip(true));
    this.hear(ui.blockNode, TouchType.TOUCH_END, () => {
      if (this.meanwhile.tip) PopMgr.Ins.show(this.meanwhile.tip);
      else ActivityModule.Ins.mustWait(this.curActCode);
    });
    this.hear(ui.block_List, TouchType.TOUCH_END, () => PopMgr.Ins.show(i18n('游戏中')));
  }

  override removeEvents(): void {
    this.curActCode = 0;
    this.curEntrance = 0;
    this.dataProvider = [];
    this.curTabBarIndex = 0;
  }

  override destroy(): void {
    this.ui.gp_content.dispose();
    super.destroy();
  }

  /** Whether this view is the open page. */
  isOpen(view: ViewRef<unknown>): boolean {
    return this.ui.gp_content.isOpen(view as never);
  }

  /** Fills the strip of icons. `keepsPosition`: leaves its scroll position and the selected icon as they are. */
  private fillStrip(keepsPosition = false): void {
    const owner = keepsPosition ? this.selectedIcon?.index : undefined;
    const images = ActivityModule.Ins.getActivityImgByEntrance(this.curEntrance).sort(
      (a, b) => a.priority - b.priority || a.id - b.id,
    );
    const hasConfig = ({ id }: ActivityImg) => ActivityConfig.Ins.getConfig(id) !== undefined;
    const hasDot = ({ id }: ActivityImg) => NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(id));
    this.curActCode ||= images.find((image) => hasDot(image) && hasConfig(image))?.id ?? 0;
    const items: StripItem[] = [];
    for (const image of images) {
      if (!this.curActCode) {
        // Unregistered activities have no page, so they can't be selected first.
        if (!hasConfig(image)) continue;
        this.curActCode = image.id;
      }
      items.push(this.itemFor(image, owner ?? this.curActCode));
    }
    this.dataProvider = items;
    const chosen = items.findIndex(({ isSelected }) => isSelected);
    this.ui.list_topItems.setData(items, { keepPlace: keepsPosition });
    if (!keepsPosition && chosen >= VISIBLE_ICONS) {
      this.ui.list_topItems.scrollToIndex(chosen - VISIBLE_ICONS + 2);
    }
    this.ui.redPoint_scroll.watch(
      this.ui.list_topItems,
      items.map(({ notice = 0 }) => notice),
      VISIBLE_ICONS,
    );
  }

  private itemFor(vo: ActivityImg, chosen: number): StripItem {
    return {
      alterOptiId: vo.id,
      icon: entrancePicture(vo.id),
      text: titleOf(vo.id),
      index: vo.id,
      isSelected: vo.id === chosen,
      background: 'kit/entry',
      backgroundSelected: 'activity/ui/entrance/huodong_img_yqdi2',
      vo,
      needFlowEffect: true,
      notice: NoticeType.makeActivityType(vo.id),
      noticeParams: { x: 32, y: 32, showNum: false },
    };
  }

  private onItemTap(item: StripItem): void {
    const code = item.index;
    if (code === this.curActCode && !this.ui.gp_content.isEmpty) return;
    this.select(this.selectedIcon, false);
    this.select(item, true);
    this.curActCode = code;
    this.updateView();
  }

  /** Icon of the open activity, or of the one with which it shares the icon. */
  private get selectedIcon(): StripItem | undefined {
    return this.dataProvider.find(({ isSelected }) => isSelected);
  }

  private select(item: StripItem | undefined, isSelected: boolean): void {
    if (!item) return;
    item.isSelected = isSelected;
    this.ui.list_topItems.updateItem(this.dataProvider.indexOf(item), item);
  }

  /** Other activities run now. The open page stays as it is, unless its activity has ended. */
  private onNeedToUpdateView(): void {
    if (ActivityModule.Ins.isOpen(this.curActCode)) this.fillStrip(true);
    else {
      this.curActCode = 0;
      this.updateView({ updateTop: true });
    }
  }

  private showPage(config: ActRegistration, data: ActivityOpenData): void {
    const help = ActivityModule.Ins.getActivityModuleId(this.curActCode);
    this.ui.btn_help.node.active = ModuleHelpLO.get(help) !== undefined;
    if (config.view) this.ui.gp_content.open(config.view as ViewRef<ActivityOpenData>, data);
    this.updateCost(config);
    this.log('打开活动界面', data.activityCode);
  }

  private onHelp(): void {
    const moduleId = ActivityModule.Ins.getActivityModuleId(this.curActCode);
    UIMgr.Ins.open(CommonRulerHelperView, UILayerType.View, { moduleId });
  }

  private showTabs(): void {
    const bar = this.ui.tabBar_actview;
    const tabs = ActivityEntranceTabBarConfig[this.curActCode];
    this.tabs = tabs;
    this.needUseCode = [];
    this.curTabBarIndex = 0;
    bar.node.active = tabs !== undefined;
    if (!tabs) return;
    const { nameArr, icon, notice, noticePos, spineInfo, anchor, tabBarPos } = tabs;
    if (anchor) bar.node.setAnchor(anchor.x ?? bar.node.anchorX, anchor.y ?? bar.node.anchorY);
    if (tabBarPos) bar.node.setPosition(tabBarPos.x ?? bar.node.x, tabBarPos.y ?? bar.node.y);
    const widget = bar.getComponent(Widget);
    const { down: bottom, ...margins } = tabs.widgetObj ?? {};
    bar.node.width = nameArr.length * TAB_WIDTH + 6;
    if (widget) Object.assign(widget, margins, bottom === undefined ? {} : { bottom }, { right: TABS_RIGHT });
    bar.currentIndex = 0;
    bar.setData(
      nameArr.map(
        (text, index): TabItemData => ({
          text,
          index,
          icon: icon[index],
          iconSelect: icon[index],
          isSelected: index === 0,
          // `fontFixedColor` isn't used: its colours are for dark pictures, and unreadable on the kit's tabs.
          notice: notice?.[index],
          noticeParams: noticePos,
          spineInfo,
        }),
      ),
    );
    bar.onItemSelectCallback = (index) => this.tabBarTapFunc(index);
  }

  private tabBarTapFunc(index: number): void {
    if (index === this.curTabBarIndex && !this.ui.gp_content.isEmpty) return;
    this.curTabBarIndex = index;
    const code = this.tabs?.codeIndex?.[index] ?? this.codesInInfo[index];
    if (!code) return;
    this.curActCode = code;
    const config = ActivityConfig.Ins.getConfig(code);
    if (config) this.showPage(config, { activityCode: code });
  }

  private get codesInInfo(): readonly number[] {
    if (!this.needUseCode.length) {
      const [first] = tabPages(ActivityModule.Ins.lastInfo(this.curActCode)?.config);
      this.needUseCode = first?.codes ?? [];
    }
    return this.needUseCode;
  }

  private updateCost(config: ActRegistration): void {
    const bar = config.setActentranceTopProp?.(this.curActCode);
    if (bar) this.ui.resourceBar.setData(bar);
    else this.updateMoney();
  }

  private updateMoney(): void {
    const { Ins } = RechargeModule;
    const money = [Currency.EPropertyTypeDiamond, Currency.EPropertyTypeGold].map(
      (code) => [EntityType.EEntityTypeMoney, code, true] as const,
    );
    const voucher = [EntityType.EEntityTypeItem, Ins.vouchersCode, true] as const;
    const data = Ins.showRechargeVouchersBarUI() ? [...money, voucher] : money;
    this.ui.resourceBar.setData({ data, gap: BAR_GAP });
  }

  private setBgColor(color: ActEntranceBgColor): void {
    this.ui.img_bg2.colors = backgrounds[color];
  }

  /** Also freezes the numbers of the resource bar, which would reveal the result before the page does. */
  private setBlockActive(isOn = false, meanwhile: Meanwhile = {}): void {
    this.meanwhile = meanwhile;
    this.ui.blockNode.active = isOn;
    this.ui.resourceBar.hold(isOn);
  }

  private setListBlock(isOn = false): void {
    this.ui.block_List.active = isOn;
  }

  private unblock(): void {
    this.setBlockActive();
    this.setListBlock();
  }
}
