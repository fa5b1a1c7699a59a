import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { MagicalLO, MagicalReformStarLO, MagicalSectionLO } from '#config/table/magicals';
import { BaseItemType } from '#core/constant/ClientEnum';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addName } from '#module/common/entites/loader/cellOf';
import { PieceDataLoader, Star, starsOf } from '#module/common/entites/loader/PieceDataLoader';
import { rowsBy } from '#module/common/entites/loader/rowsBy';
import { ItemSimpleDetailView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { MagicalModule } from './MagicalModule';

const sections = rowsBy(
  () => MagicalSectionLO.store,
  ({ code }) => code,
);

/** Name, quality, cell and details of a magic artifact. */
@RegisterEntityLoader(EntityType.EEntityTypeMagical)
export class MagicalDataLoader extends PieceDataLoader<Magical_GameDef_S2C> {
  /** Numbered team whose screen shows the artifact; 0: none. */
  teamId = 0;
  protected readonly largeIconPos = { x: 0, y: 0 };

  protected get keeper() {
    return MagicalModule.Ins.magicals;
  }

  get config(): MagicalLO {
    const row = MagicalLO.get(this.code);
    if (!row) throw new Error(`神器配置不存在 code: ${this.code}`);
    return row;
  }

  /** The reform can raise an artifact's quality. */
  override get color(): number {
    const { originData: piece, config } = this;
    const isReformed = piece && sections(this.code).some(({ id }) => id === piece.reformSection);
    return (isReformed && MagicalReformStarLO.get(piece.reformStar)?.color) || config.color;
  }

  get level(): number {
    return this.originData?.level ?? 0;
  }

  get starLevel(): number {
    return this.originData?.starLevel ?? 0;
  }

  override showDetails(action = EntityActionType.Detial_User, posInfo?: Vec4): void {
    if (action === EntityActionType.Detial_Reward) return;
    const { originData: magicalInfo, teamId, code } = this;
    if (this.config.type !== MagicalType.Normal) {
      UIMgr.Ins.open(ItemSimpleDetailView, UILayerType.View, { data: this, posInfo });
    } else if (magicalInfo) {
      const isOwn = this.keeper.find(magicalInfo.uuid) !== undefined;
      UIMgr.Ins.open('MagicalDetailPanel', UILayerType.View, {
        myMagicalUuid: isOwn ? magicalInfo.uuid : '',
        magicalInfo: isOwn ? undefined : magicalInfo,
        notShowOperateBtn: action === EntityActionType.Detial_Magic,
        teamId,
        notShowHero: Boolean(teamId),
      });
    } else {
      const data = { magicalCode: code, showInitValue: true };
      UIMgr.Ins.open('HandBookMagicalDetailView', UILayerType.View, data);
    }
  }

  override getItemRenderData(itemType: number): BaseItemRenderData {
    const data = super.getItemRenderData(itemType);
    const { originData: piece } = this;
    if (itemType === BaseItemType.Plus) addName(data, this);
    // Each artifact has its own record; only stacks of materials have a number to show.
    if (piece) data.num = piece.num > 1 ? piece.num : undefined;
    if (this.level > 0) data.level = this.level;
    const special = piece?.reformStar ?? 0;
    if (this.starLevel || special) data.starInfo = starsOf(this.starLevel, special, Star.Gold);
    return data;
  }
}
