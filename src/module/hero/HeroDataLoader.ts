import type { PlacedHero } from '#component/hero/HeroLine';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { AvatarLO, HeroLO, ResChangeLO } from '#config/table/heroes';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { PieceDataLoader, Star, starsOf } from '#module/common/entites/loader/PieceDataLoader';
import { pictureOf } from '#module/common/entites/loader/RowDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { transformRow, transformStars } from '#rules/growth/transforms';
import { i18n } from '#runtime/i18n';

/** Any player's hero as it looks: with the code of the skin that it wears, if any. */
export interface DressedHero extends EntityRecord {
  readonly dermaCode?: number;
}

@RegisterEntityLoader(EntityType.EEntityTypeHero)
export class HeroDataLoader extends PieceDataLoader<Hero_GameDef_S2C> {
  /** Set by screens that show another avatar, level or quality colour than the hero's own. */
  showAvatar = 0;
  showLevel: number | undefined;
  showColor: number | undefined;
  protected readonly largeIconPos = { x: 0, y: 13 };

  override init(hero: DressedHero): void {
    super.init(hero);
    this.showAvatar = Math.max(0, hero.dermaCode ?? 0);
  }

  protected get keeper() {
    return ownedPieces.hero;
  }

  get config(): HeroLO {
    const row = HeroLO.get(this.originData?.code ?? this.code);
    if (!row) throw new Error(`英雄配置不存在 code: ${this.code}`);
    return row;
  }

  /** Code of the avatar to show: a skin, or the hero's own. */
  get avatarCode(): number {
    const worn = this.originData?.dermaCode ?? 0;
    return this.showAvatar || (worn > 0 ? worn : this.config.avatarCode);
  }

  get avatarConfig(): AvatarLO {
    return avatarOf(this.avatarCode);
  }

  /** The hero's own name, also when wearing a skin. */
  override get name(): string {
    return avatarOf(this.config.avatarCode).name;
  }

  override get desc(): string {
    return i18n(this.avatarConfig.desc);
  }

  override get icon(): string {
    return pictureOf(this.avatarConfig.avatar);
  }

  get originIcon(): string {
    return this.avatarConfig.avatar;
  }

  /** Picture for item cells. */
  get avatar3(): string {
    return pictureOf(this.avatarConfig.avatar3);
  }

  get originModel(): string {
    return this.avatarConfig.model;
  }

  get model(): string {
    const name = this.originModel;
    const path = `${name}/${name}`;
    const hasReplacement = SDKMgr.Ins.getPerformConfig(PerformType.ResChange, 0) && ResChangeLO.get(name);
    return hasReplacement ? `model_bs/${path}` : ResPathUtils.getModelPath(path);
  }

  override get color(): number {
    if (this.showColor !== undefined) return this.showColor;
    const { originData: hero, config } = this;
    return transformRow(hero?.code, hero?.transformLevel ?? 0)?.color || config.color;
  }

  override get hasNum(): number {
    return 0;
  }

  get level(): number {
    return this.originData?.level ?? 0;
  }

  get starLevel(): number {
    return this.originData?.starLevel ?? this.config.initStar;
  }

  /** The hero's place in the team, from 1; 0: none. */
  get pos(): number {
    return this.originData?.pos ?? 0;
  }

  /** 1: the hero is in the team, and so can't be spent. */
  get lock(): 0 | 1 {
    const { originData: hero, keeper } = this;
    return hero && keeper.isLocked?.(hero.uuid) ? 1 : 0;
  }

  override showDetails(): void {
    const { uuid, code } = this;
    const { playerId, moduleId = 0, pos } = this.entity as Partial<PlacedHero>;
    if (playerId) {
      UIMgr.Ins.open('CommonHeroInfoDetailView', UILayerType.View, { playerId, moduleId, pos });
      return;
    }
    // A hero whom the player no longer owns is shown in the handbook.
    const hero = uuid && this.keeper.find(String(uuid));
    if (hero) UIMgr.Ins.open('HeroQuickTrainView', UILayerType.View, { hero });
    else UIMgr.Ins.open('HandBookHeroDetailView', UILayerType.View, { code, type: 1 });
  }

  override getItemRenderData(itemType: number): BaseItemRenderData {
    const data = super.getItemRenderData(itemType);
    const { originData: hero, showLevel } = this;
    data.icon = this.avatar3;
    data.starInfo = starsOf(this.config.initStar, transformStars(hero?.transformLevel), Star.Blue);
    if (hero || Number(showLevel) > 0) data.level = showLevel ?? this.level;
    return data;
  }
}

function avatarOf(code: number): AvatarLO {
  const row = AvatarLO.get(code);
  if (!row) throw new Error(`英雄外观配置不存在 code: ${code}`);
  return row;
}
