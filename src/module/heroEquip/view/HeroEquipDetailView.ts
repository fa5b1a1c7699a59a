import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { EquipLO } from '#config/table/gear';
import { COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import type { Vec4 } from '#engine/math/geometry';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { toastLayers, UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { EquipDataLoader } from '../EquipDataLoader';
import { equipAttributes, plusRow } from '../equipStep';
import { HeroEquipModule } from '../HeroEquipModule';
import { HeroEquipUtils } from '../HeroEquipUtils';

export interface EquipDetailData {
  code: number;
  /** Undefined when the panel describes a kind of equipment, not a piece that a hero wears. */
  uuid?: string;
  showLevel: number;
  secLevel: number;
  /** Number of pieces to add to those that the hero wears, for a preview of the set bonus. */
  forceAddSuitNum?: number;
  /** World position and size of the tapped cell. */
  posInfo?: Vec4;
}

const REACHED_COLOR = '#db5e37';
const UNREACHED_COLOR = '#888975';

/** Describes a piece of equipment, beside the tapped cell. Closes when another view opens, except for toasts. */
export class HeroEquipDetailView extends BasePanel<EquipDetailData> {
  override skinName = 'heroEquip/prefabs/heroEquipDetailView';
  override useDefaultAnimation = false;
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    touchNode: Node,
    bigBgImg: Node,
    equipItem: BaseItem,
    equipName: Label,
    equipPos: Label,
    equipLevel: Label,
    upLevelAttrList: ListView,
    suitInfo: Node,
    suitNum: Label,
    suitAttrList: ListView,
  });
  private posInfo: Vec4 | undefined;

  override updateView(data?: EquipDetailData): void {
    if (!data) return;
    const { ui } = this;
    const { code, showLevel, secLevel, posInfo } = data;
    const loader = new EquipDataLoader();
    loader.init({ type: EntityType.EEntityTypeEquip, code });
    loader.forceShowSectionLevel = secLevel;
    loader.forceShowLevel = 0;
    ui.equipItem.loader = loader;
    ui.equipName.string = loader.name;
    ui.equipName.node.color = COLOR_2_PAPER_COLOR[loader.color];
    ui.equipPos.string = i18n`部位：${EquipLO.get(code)?.name ?? ''}`;
    ui.equipLevel.string = i18n`等级：${showLevel}`;
    ui.upLevelAttrList.setData(equipAttributes(code, showLevel));
    this.drawSuit(data);
    this.posInfo = posInfo;
    this.place();
  }

  override addEvents(): void {
    this.hear(this.ui.touchNode, TouchType.TOUCH_END, this.onMaskerTap);
    this.hear(this.ui.bigBgImg, NodeEvent.SizeChanged, this.place);
    this.hear(UIMgr.Ins, UIEventType.Open, (name, layer) => {
      if (!toastLayers.includes(layer) && UIMgr.Ins.getView(name) !== this) this.close();
    });
  }

  override onOpenAnimationCompleted(): void {
    this.place();
  }

  private drawSuit({ uuid = '', secLevel, forceAddSuitNum = 0 }: EquipDetailData): void {
    const { suitInfo, suitNum, suitAttrList } = this.ui;
    const wearer = HeroEquipModule.Ins.getEquipByUuid(uuid)?.heroUuid;
    const count = (wearer ? HeroEquipUtils.getHeroSuitNum(wearer, secLevel) : 0) + forceAddSuitNum;
    const suits = HeroEquipUtils.suitMap.get(secLevel) ?? [];
    suitInfo.active = count > 0 && suits.length > 0;
    suitNum.string = `${count}/4`;
    const rows = suits.flatMap(({ needNum, attrs }): HeroAttrItemData[] => {
      const color = count >= needNum ? REACHED_COLOR : UNREACHED_COLOR;
      return attrs.map((pair) => ({ ...plusRow(pair), typeTxtColor: color, valueTxtColor: color }));
    });
    suitAttrList.setData(rows);
  }

  private place(): void {
    if (this.posInfo) GeneralConfig.setItemDetailViewPos(this.posInfo, this.ui.bigBgImg);
  }
}
