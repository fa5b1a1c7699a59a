import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import type { EquipUpsectionCostsLO } from '#config/table/gear';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addName } from '#module/common/entites/loader/cellOf';
import { PieceDataLoader } from '#module/common/entites/loader/PieceDataLoader';
import { pictureOf } from '#module/common/entites/loader/RowDataLoader';
import { gear } from '#module/gear/gear';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroEquipUtils } from './HeroEquipUtils';
import { HeroEquipDetailView } from './views';

/** Loader of a piece of equipment. Its name and quality depend on its section. */
@RegisterEntityLoader(EntityType.EEntityTypeEquip)
export class EquipDataLoader extends PieceDataLoader<Equip_GameDef_S2C> {
  /** Set by screens to show the piece at another section or level. */
  forceShowSectionLevel: number | undefined;
  forceShowLevel: number | undefined;
  /** Number of pieces to add to those that the hero wears, for a preview of the set bonus. */
  forceAddSuitNum = 0;
  protected readonly largeIconPos = { x: 0, y: 0 };
  protected readonly keeper = gear.equip;

  get level(): number {
    return this.forceShowLevel ?? this.originData?.level ?? 0;
  }

  get sectionLevel(): number {
    return this.forceShowSectionLevel ?? this.originData?.sectionLevel ?? 1;
  }

  get config(): EquipUpsectionCostsLO {
    const row = HeroEquipUtils.getEquipSectionCostCfg(this.code, this.sectionLevel);
    if (!row) throw new Error(`装备配置不存在 code: ${this.code}`);
    return row;
  }

  /** Equipment is always worn by a hero; there are no spare pieces. */
  override get hasNum(): number {
    return 0;
  }

  override get icon(): string {
    return pictureOf(`equip_${this.code}`);
  }

  override showDetails(_action = EntityActionType.Detial, posInfo?: Vec4): void {
    const { code, level: showLevel, sectionLevel: secLevel, forceAddSuitNum } = this;
    const uuid = this.uuid ? String(this.uuid) : undefined;
    const data = { code, uuid, showLevel, secLevel, forceAddSuitNum, posInfo };
    UIMgr.Ins.open(HeroEquipDetailView, UILayerType.View, data);
  }

  override getItemRenderData(itemType: number): BaseItemRenderData {
    const data = super.getItemRenderData(itemType);
    addName(data, this);
    if (this.level > 0) data.level = this.level;
    return data;
  }
}

/** The loader of a piece that a hero wears. */
export function equipLoader(equip: Equip_GameDef_S2C): EquipDataLoader {
  const loader = new EquipDataLoader();
  const { code, uuid } = equip;
  loader.init({ type: EntityType.EEntityTypeEquip, code, uuid, originData: equip });
  return loader;
}
