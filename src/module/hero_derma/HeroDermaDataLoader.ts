import { AvatarLO, HeroDermaLO } from '#config/table/heroes';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { pictureOf } from '#module/common/entites/loader/RowDataLoader';
import { StackDataLoader } from '#module/common/entites/loader/StackDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroDermaModule } from './HeroDermaModule';

/** Loader of hero skins. */
@RegisterEntityLoader(EntityType.EEntityTypeDerma)
export class HeroDermaDataLoader extends StackDataLoader {
  get config(): HeroDermaLO {
    const row = HeroDermaLO.get(this.code);
    if (!row) throw new Error(`英雄皮肤配置不存在 code: ${this.code}`);
    return row;
  }

  override get name(): string {
    return AvatarLO.get(this.code)?.name ?? '';
  }

  override get desc(): string {
    return AvatarLO.get(this.code)?.desc ?? '';
  }

  override get icon(): string {
    return pictureOf(AvatarLO.get(this.code)?.avatar ?? '');
  }

  override get isOverlay(): boolean {
    return false;
  }

  get hasNum(): number {
    return HeroDermaModule.Ins.checkHasGetSkin(this.code) ? 1 : 0;
  }

  override showDetails(): void {
    UIMgr.Ins.open('HandBookSkinDetailView', UILayerType.View, { skinCode: this.code });
  }
}
