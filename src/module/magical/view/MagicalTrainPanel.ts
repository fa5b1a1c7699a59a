import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { openRules } from '#module/common/openRules';
import { setTabDots } from '#module/hero/items/tabDots';
import { Feature } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MIN_STAR_COLOR } from '#rules/growth/magicals';
import { i18n } from '#runtime/i18n';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { colorOf } from '../order';
import {
  MagicalEngraveSubView,
  MagicalRebornPanel,
  MagicalUpLevelSubView,
  MagicalUpStarSubView,
} from '../views';

export enum MagicalTrainSubViewType {
  UpLevel = 0,
  UpStar = 1,
  Engrave = 2,
}
import Page = MagicalTrainSubViewType;

export interface MagicalTrainData {
  magicalInfo: Magical_GameDef_S2C;
  viewType?: Page;
}

const pages = [
  { text: '升级', title: '升 级', view: MagicalUpLevelSubView },
  { text: '升星', title: '升 星', view: MagicalUpStarSubView },
  { text: '刻印', title: '刻 印', view: MagicalEngraveSubView },
];
/** Heights of the panel and of its tab bar, which is hidden when there is only one page. */
const [PANEL_HEIGHT, TAB_BAR_HEIGHT] = [1120, 96];

/** Trains a magic artifact: its level and, from red quality on, its stars and engravings. */
export class MagicalTrainPanel extends BasePanel<MagicalTrainData> {
  override skinName = 'magical/prefabs/magicalTrainView';
  private readonly ui = this.parts({
    title: Label,
    tabbar: TabBarComponent,
    subViewContent: ViewStackComponent,
    rebornBtn: GameButton,
    helpBtn: GameButton,
  });
  private params!: MagicalTrainData;
  private page: Page | undefined;

  override initRunData(params: MagicalTrainData): void {
    const { tabbar } = this.ui;
    const { viewType: wanted = Page.UpLevel } = params;
    this.params = params;
    // The panel may have shown another artifact before.
    this.page = undefined;
    const count = colorOf(params.magicalInfo) >= MIN_STAR_COLOR ? pages.length : 1;
    const background = ResPathUtils.getCommonTexturePath('tab/common_yq_0');
    tabbar.onItemSelectCallback = (index) => this.openPage(index);
    tabbar.setData(
      pages.slice(0, count).map(({ text }, index): TabItemData => ({ index, text, background })),
    );
    tabbar.node.active = count > 1;
    this.root.height = PANEL_HEIGHT - (count > 1 ? 0 : TAB_BAR_HEIGHT);
    tabbar.setIndex(wanted < count ? wanted : Page.UpLevel);
    this.drawDots();
  }

  override addEvents(): void {
    this.onTap(this.ui.rebornBtn, this.onReborn);
    this.onTap(this.ui.helpBtn, () => openRules(Feature.Magical));
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.onChange);
  }

  override onClose(): void {
    this.page = undefined;
  }

  private openPage(page: Page): void {
    if (page === this.page && !this.ui.subViewContent.isEmpty) return;
    this.page = page;
    const { title, view } = pages[page];
    this.ui.title.string = i18n(title);
    this.ui.subViewContent.open(view, { magicalInfo: this.params.magicalInfo });
  }

  /** Closes the panel when the artifact has been spent on another one. */
  private onChange(): void {
    if (MagicalModule.Ins.getMagical(this.params.magicalInfo.uuid)) this.drawDots();
    else this.close();
  }

  private drawDots(): void {
    const { uuid } = this.params.magicalInfo;
    const magicals = MagicalModule.Ins;
    const isWorn = Boolean(magicals.getMagical(uuid)?.heroUuid);
    setTabDots(this.ui.tabbar, [
      isWorn && magicals.isMagicalCanUpLevel(uuid),
      isWorn && magicals.isMagicalCanUpStar(uuid),
    ]);
  }

  private onReborn(): void {
    const { uuid } = this.params.magicalInfo;
    if (MagicalModule.Ins.getMagical(uuid)?.isInit) PopMgr.Ins.show(i18n('该神器已经是初始状态'));
    else UIMgr.Ins.open(MagicalRebornPanel, UILayerType.View, { uuid });
  }
}
