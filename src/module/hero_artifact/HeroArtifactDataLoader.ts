import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroArtifactLO } from '#config/table/gear';
import { BaseItemType } from '#core/constant/ClientEnum';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PieceDataLoader, Star, starsOf } from '#module/common/entites/loader/PieceDataLoader';
import { pictureOf } from '#module/common/entites/loader/RowDataLoader';
import { ItemDetailView } from '#module/common/views';
import { isMe } from '#module/player/isMe';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactModule } from './HeroArtifactModule';

/** Loader of toys. */
@RegisterEntityLoader(EntityType.EEntityTypeHeroArtifact)
export class HeroArtifactDataLoader extends PieceDataLoader<HeroArtifact_GameDef_S2C> {
  /** The player who owns the toy; 0: the signed-in player. */
  playerId = 0;
  protected readonly largeIconPos = { x: 0, y: 0 };

  protected get keeper() {
    return HeroArtifactModule.Ins.toys;
  }

  get config(): HeroArtifactLO {
    const row = HeroArtifactLO.get(this.code);
    if (!row) throw new Error(`玩具配置不存在 code: ${this.code}`);
    return row;
  }

  getIconBig(): string {
    return pictureOf(this.config.iconBig);
  }

  get level(): number {
    return this.originData?.level ?? 0;
  }

  override showDetails(action = EntityActionType.Detial_User): void {
    const toy = this.findPiece();
    // A reward that is still on screen isn't in the store yet.
    if (toy) this.showPiece(toy);
    else if (action === EntityActionType.Detial_User) {
      UIMgr.Ins.open(ItemDetailView, UILayerType.View, { data: this });
    } else {
      const data = { isUnShowBtn: true, toyCode: this.code, isHandBook: true };
      UIMgr.Ins.open('ToyDetailView', UILayerType.View, data);
    }
  }

  override getItemRenderData(itemType: number): BaseItemRenderData {
    const data = super.getItemRenderData(itemType);
    const { originData: toy } = this;
    if (itemType === BaseItemType.Normal) data.starPos = { x: -50, y: -40 };
    data.num = toy?.num ?? this.num;
    data.starInfo = starsOf(this.config.sectionLevel, toy?.sectionLevel ?? 0, Star.Gold);
    return data;
  }

  protected override findPiece(): HeroArtifact_GameDef_S2C | undefined {
    return HeroArtifactModule.Ins.getArtifact(String(this.uuid), this.playerId);
  }

  private showPiece(toyInfo: HeroArtifact_GameDef_S2C): void {
    const isOwn = !this.playerId || isMe(this.playerId);
    const heroUUid = isOwn ? toyInfo.heroUuid : undefined;
    const look = { isShowUpStar: isOwn, blackNum: 0.65, isUnShowWear: !heroUUid };
    UIMgr.Ins.open('ToyDetailView', UILayerType.View, { toyInfo, heroUUid, ...look });
  }
}
