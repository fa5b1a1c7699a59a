import { AvatarLO } from '#config/table/heroes';
import { SummonerDermaLO } from '#config/table/player';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { pictureOf } from '#module/common/entites/loader/RowDataLoader';
import { StackDataLoader } from '#module/common/entites/loader/StackDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import { SummonerSkinModule } from './SummonerSkinModule';
import { HandBookSummonerSkinDetailView } from './views';

/** Name, picture and details of a summoner's skin. */
@RegisterEntityLoader(EntityType.EEntityTypeSummonerDerma)
export class SummonerDermaDataLoader extends StackDataLoader {
  get config(): SummonerDermaLO {
    const row = SummonerDermaLO.get(this.code);
    if (!row) throw new Error(`召唤师皮肤配置不存在 code: ${this.code}`);
    return row;
  }

  override get name(): string {
    return AvatarLO.get(this.code)?.name ?? '';
  }

  override get icon(): string {
    return pictureOf(AvatarLO.get(this.code)?.avatar ?? '');
  }

  override get isOverlay(): boolean {
    return false;
  }

  get hasNum(): number {
    return SummonerSkinModule.Ins.getSkinUUidByCode(this.code) ? 1 : 0;
  }

  override showDetails(): void {
    UIMgr.Ins.open(HandBookSummonerSkinDetailView, UILayerType.View, { skinCode: this.code });
  }
}
