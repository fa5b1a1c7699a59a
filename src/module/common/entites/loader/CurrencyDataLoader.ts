import { PropertyColorLO } from '#config/table/items';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType, type EntityRecord } from '#framework/service/entity/EntityTypes';
import { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { LogMgr } from '#runtime/LogMgr';
import { ItemDetailView, ItemSimpleDetailView } from '../../views';
import { StackDataLoader } from './StackDataLoader';

type Row = Pick<PropertyColorLO, 'name' | 'desc' | 'icon' | 'color'>;

/** Shown as an empty cell for an unknown code, so that the rest of the screen still works. */
const unknown: Row = { name: '', desc: '', icon: '', color: 0 };

@RegisterEntityLoader(EntityType.EEntityTypeMoney)
export class CurrencyDataLoader extends StackDataLoader {
  /** The first row with this code, of any type. */
  config: Row = unknown;

  override init(entity: EntityRecord): void {
    super.init(entity);
    const row = PropertyColorLO.store.find(({ code }) => code === this.code);
    if (!row) LogMgr.logError(`货币配置不存在 code: ${this.code}`);
    this.config = row ?? unknown;
  }

  get hasNum(): number {
    return WalletModule.Ins.getCurrency(this.code);
  }

  override showDetails(action = EntityActionType.Detial_User, posInfo?: Vec4): void {
    if (action === EntityActionType.Detial_User) {
      UIMgr.Ins.open(ItemDetailView, UILayerType.View, { data: this });
    } else UIMgr.Ins.open(ItemSimpleDetailView, UILayerType.Tooltip, { data: this, posInfo });
  }
}
