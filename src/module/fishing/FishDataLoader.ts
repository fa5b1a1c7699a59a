import { FishLO } from '#config/table/fishing';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityActionType } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { PieceDataLoader } from '#module/common/entites/loader/PieceDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { FishingSimpleDetailView } from './views';

@RegisterEntityLoader(EntityType.EEntityTypeFish)
export class FishDataLoader extends PieceDataLoader<Fish_GameDef_S2C> {
  protected readonly largeIconPos = { x: 0, y: 13 };

  protected get keeper() {
    return ownedPieces.fish;
  }

  get config(): FishLO {
    const row = FishLO.get(this.originData?.code ?? this.code);
    if (!row) throw new Error(`鱼配置不存在 code: ${this.code}`);
    return row;
  }

  override get name(): string {
    return i18n(this.config.name);
  }

  override get desc(): string {
    return i18n(this.config.desc1);
  }

  get originIcon(): string {
    return this.config.icon;
  }

  get originModel(): string {
    return this.config.model;
  }

  get model(): string {
    return `model/${this.config.model}/${this.config.model}`;
  }

  /** Length in hundredths of a centimetre. */
  get size(): number {
    return this.originData?.size ?? 0;
  }

  override showDetails(_action?: EntityActionType, posInfo?: Vec4): void {
    UIMgr.Ins.open(FishingSimpleDetailView, UILayerType.View, { fishCode: this.code, posInfo });
  }
}
