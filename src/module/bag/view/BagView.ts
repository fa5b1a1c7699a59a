import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { DetailCard } from '#component/ui/row/DetailCard';
import { constNumber } from '#config/constants';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { HeroArtifactEventType, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { MagicalModule } from '#module/magical/MagicalModule';
import { MagicalModuleEventType } from '#module/magical/MagicalModuleEventType';
import { RuneModule, RuneModuleEventType } from '#module/rune/RuneModule';
import { canDismantleInBulk } from '#module/rune/runeValues';
import { RuneAllReSolveView } from '#module/rune/views';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { BagModule, BagModuleEventType } from '../BagModule';
import type { BagRow } from '../items/BagItem';
import { BagArtifactSelecter } from '../selecter/BagArtifactSelecter';
import { BagChipSelecter } from '../selecter/BagChipSelecter';
import { BagGiftSelecter } from '../selecter/BagGiftSelecter';
import { BagItemSelecter } from '../selecter/BagItemSelecter';
import { BagMagicalSelecter } from '../selecter/BagMagicalSelecter';
import { BagRuneSelecter } from '../selecter/BagRuneSelecter';
import { BAG_ITEM_TYPE, type BagSelecter } from '../selecter/BagSelecter';

const ITEM_TYPE_SELECTER: Readonly<Record<BAG_ITEM_TYPE, BagSelecter>> = {
  [BAG_ITEM_TYPE.GIFTBAG]: BagGiftSelecter,
  [BAG_ITEM_TYPE.ITEM]: BagItemSelecter,
  [BAG_ITEM_TYPE.CHIP]: BagChipSelecter,
  [BAG_ITEM_TYPE.ARTIFACT]: BagArtifactSelecter,
  [BAG_ITEM_TYPE.RUNE]: BagRuneSelecter,
  [BAG_ITEM_TYPE.MAGICAL]: BagMagicalSelecter,
};
const NONE = -1;

const money = [Currency.EPropertyTypeGold, Currency.EPropertyTypeDiamond].map(
  (code) => [EntityType.EEntityTypeMoney, code, true] as const,
);

/** Everything that the player owns, a tab for each kind. */
export class BagView extends BaseView<{ type?: BAG_ITEM_TYPE } | undefined> {
  override skinName = 'bag/prefabs/view/bag_view';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    tabBar: TabBarComponent,
    ScrollView: ScrollerListComponent,
    contentNode: DetailCard,
    cardCell: BaseItem,
    btnUse: CommonButtonComponent,
    ColorBtn: GameButton,
    capacity_lb: Label,
    btnClose: GameButton,
    topLine: Node,
  });
  private curType: BAG_ITEM_TYPE | typeof NONE = NONE;
  private rows: BagRow[] = [];
  /** Index of the chosen thing. When that thing is gone, the next one takes its place. */
  private chosen = 0;
  /** The list's distance from the top without a line above it. */
  private listTop = 0;

  override init(): void {
    const { tabBar, cardCell, resourceBar } = this.ui;
    const tabs = Object.entries(ITEM_TYPE_SELECTER);
    tabBar.setData(
      tabs.map(([index, { desc, icon, notice }]) => ({
        index: Number(index),
        text: i18n(desc),
        icon,
        notice,
        noticeParams: { showNum: false },
      })),
    );
    tabBar.onItemSelectCallback = (type) => this.updateTab(type);
    cardCell.actionType = EntityActionType.Detial_User;
    resourceBar.setData({ data: money });
    this.listTop = Number(this.listPlace?.top);
  }

  override initRunData(data?: { type?: BAG_ITEM_TYPE }): void {
    this.curType = NONE;
    this.ui.tabBar.setIndex(data?.type ?? BAG_ITEM_TYPE.GIFTBAG);
  }

  override addEvents(): void {
    const { ScrollView, btnUse, ColorBtn, btnClose } = this.ui;
    const { RuneListUpdate, RunePutDownEvent } = RuneModuleEventType;
    const toys = HeroArtifactModule.Ins;
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.updateList());
    this.hear(toys, HeroArtifactEventType.ArtifactListUpdate, () => this.updateList());
    this.hear(toys, HeroArtifactEventType.ToyUpStar, ([before]) =>
      this.updateList(toys.getToyUpStarReallyInfo(before)?.uuid),
    );
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, () => this.updateList());
    this.hear(RuneModule.Ins, RuneListUpdate, () => this.updateList());
    this.hear(RuneModule.Ins, RunePutDownEvent, () => this.updateList());
    this.hear(ScrollView, ListEvent.ItemTapped, (index) => this.choose(index));
    this.onTap(btnUse, () => this.action?.run());
    this.onTap(ColorBtn, this.allRuneResolveFunc);
    // The bag is a main screen, so closing it switches to another one: the adventure.
    this.onTap(btnClose, () => CommonModule.Ins.switchMainState(Feature.Risk));
  }

  override onClose(): void {
    this.curType = NONE;
    AudioMgr.Ins.playSound(AudioConfig.UI_Switch);
  }

  /** For the guide: index of the open tab, or -1 if the bag is closed. */
  getCurTagIndex(): number {
    return this.curType;
  }

  /** For the guide: index of the first thing with a code, or -1. */
  getItemIndex(code: number): number {
    return this.rows.findIndex(({ info }) => info.code === code);
  }

  private updateTab(type: BAG_ITEM_TYPE): void {
    if (type === this.curType) return;
    this.curType = type;
    this.chosen = 0;
    const { ui, listPlace } = this;
    const hasButton = type === BAG_ITEM_TYPE.RUNE;
    const hasCapacity = type === BAG_ITEM_TYPE.MAGICAL;
    ui.ColorBtn.node.active = hasButton;
    ui.capacity_lb.node.active = hasCapacity;
    const line = hasButton || hasCapacity ? ui.topLine.height : 0;
    if (listPlace) listPlace.top = this.listTop + line;
    ui.ScrollView.setData([]);
    this.updateList();
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.BagViewSwitchTab, type);
  }

  /** Redraws the list. Chooses the thing with this uuid, or else keeps the chosen index. */
  private updateList(uuid?: string): void {
    const { curType, ui } = this;
    if (curType === NONE) return;
    const selecter = ITEM_TYPE_SELECTER[curType];
    this.rows = [...selecter.getAllInfo()]
      .map((info) => ({ info, rank: selecter.rank(info) }))
      .sort((a, b) => a.rank.reduce((order, value, i) => order || b.rank[i] - value, 0))
      .map(({ info }) => ({ info, selecter }));
    const newIndex = uuid ? this.rows.findIndex(({ info }) => info.uuid === uuid) : NONE;
    this.chosen = Math.min(newIndex < 0 ? this.chosen : newIndex, Math.max(0, this.rows.length - 1));
    ui.ScrollView.selectOnly(this.rows.length ? this.chosen : NONE);
    ui.ScrollView.setData(this.rows, { keepPlace: true });
    const capacity = constNumber('PetBagMaxSize');
    ui.capacity_lb.string = i18n('容量:${0}/${1}', this.rows.length, capacity);
    this.updateDescPart();
  }

  private choose(index: number): void {
    if (index === this.chosen) return;
    this.chosen = index;
    this.ui.ScrollView.selectOnly(index);
    this.updateDescPart();
  }

  private updateDescPart(): void {
    const { contentNode, btnUse } = this.ui;
    const row = this.rows[this.chosen];
    const { info, selecter } = row ?? {};
    contentNode.data = info && { thing: info.entity, desc: selecter?.describe?.(info) };
    const { action } = this;
    btnUse.node.active = action !== undefined;
    btnUse.string = action?.words ?? '';
    btnUse.color = action?.color ?? BTN_COLOR.YELLOW;
    NoticeMgr.Ins.setNoticeImg(btnUse.node, row?.selecter.isReady?.(row.info) ?? false);
  }

  private get action() {
    const row = this.rows[this.chosen];
    return row?.selecter.actionFor(row.info);
  }

  private get listPlace(): Widget | undefined {
    return this.ui.ScrollView.node.getComponent(Widget);
  }

  private allRuneResolveFunc(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Rune, true).allow) return;
    if (RuneModule.Ins.runeList.some(canDismantleInBulk))
      UIMgr.Ins.open(RuneAllReSolveView, UILayerType.View);
    else PopMgr.Ins.show(i18n('暂无可分解符文'));
  }
}
