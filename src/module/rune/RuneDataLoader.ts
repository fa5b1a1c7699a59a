import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { RuneLO } from '#config/table/gear';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityActionType, EntityRecord } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { StackDataLoader } from '#module/common/entites/loader/StackDataLoader';
import { ItemSimpleDetailView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';
import { RuneModule } from './RuneModule';

/** Name, level, attributes and details of a rune: of a whole kind, or of a stack with its record. */
@RegisterEntityLoader(EntityType.EEntityTypeRune)
export class RuneDataLoader extends StackDataLoader {
  /** Undefined for a whole kind of rune. */
  originData: Rune_GameDef_S2C | undefined;

  override init(entity: EntityRecord): void {
    super.init(entity);
    const given = entity.originData as Rune_GameDef_S2C | undefined;
    this.originData = given ?? RuneModule.Ins.getRuneByUuid(String(this.uuid));
  }

  get config(): RuneLO {
    const row = RuneLO.get(this.code);
    if (!row) throw new Error(`符文配置不存在 code: ${this.code}`);
    return row;
  }

  get level(): number {
    return this.config.level;
  }

  /** Pairs of attribute and value, as the table writes them. */
  get attr(): RuneLO['attr'] {
    return this.config.attr;
  }

  override get desc(): string {
    return readJson(this.attr)
      .map(
        ([type, value]) =>
          `${GeneralConfig.getAttrName(type)} +${GeneralConfig.getAttrValueStr(type, value)}`,
      )
      .join('\n');
  }

  /** Number of runes of this kind that no hero wears. */
  get hasNum(): number {
    return RuneModule.Ins.runeList.reduce(
      (sum, { code, heroUuid, num }) => sum + (code === this.code && !heroUuid ? num : 0),
      0,
    );
  }

  override showDetails(_action?: EntityActionType, posInfo?: Vec4): void {
    UIMgr.Ins.open(ItemSimpleDetailView, UILayerType.Tooltip, { data: this, posInfo });
  }

  override getItemRenderData(itemType: number): BaseItemRenderData {
    const data = super.getItemRenderData(itemType);
    data.runeLevel = this.level;
    return data;
  }
}
