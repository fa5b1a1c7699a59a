import { PropertyColorLO } from '#config/table/items';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemDetailView } from '../../views';
import { expKinds } from '../expKinds';
import { StackDataLoader } from './StackDataLoader';

@RegisterEntityLoader(EntityType.EEntityTypeExp)
export class ExpDataLoader extends StackDataLoader {
  get config(): PropertyColorLO {
    const row = PropertyColorLO.store.find(({ type, code }) => type === this.type && code === this.code);
    if (!row) throw new Error(`经验配置不存在 code: ${this.code}`);
    return row;
  }

  get hasNum(): number {
    return expKinds[this.code]?.owned() ?? 0;
  }

  override showDetails(): void {
    UIMgr.Ins.open(ItemDetailView, UILayerType.View, { data: this });
  }
}
