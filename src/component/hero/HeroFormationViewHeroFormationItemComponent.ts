import { PROFESSION_CONFIG } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { EntityType } from '#proxy/proto/CommonProto';
import { transformStars } from '#rules/growth/transforms';
import { HeroStarComponent } from '../ui/star/HeroStarComponent';
import { sectionSuffix } from './heroTexts';

export interface FormationHero {
  code: number;
  level: number;
  sectionLevel: number;
  /** The skin that it wears; 0: none. */
  dermaCode: number;
  transformLevel?: number;
}

export interface FormationSlotData {
  hero?: FormationHero;
  /** Whether a free place can't be filled, and shows no plus. */
  isFixed?: boolean;
}

/** The fields of a hero's loader that describe the hero's looks. */
interface HeroLoader {
  showAvatar?: number;
  readonly model?: string;
  readonly config: { readonly color: number; readonly profession: number; readonly initStar: number };
  readonly name: string;
}

const MODEL_SCALE = 0.25;
const STAR_GAP = -15;
const FOLDER = 'hero/ui/formation/';
/** Pictures behind the stars, by quality colour. */
const starPlates: Partial<Record<number, string>> = { 5: 'bz_img_jdtcheng', 6: 'bz_img_jdthong' };
const BLUE_STAR = 'resources/spine/newui/ui_jueseshengxing_lan/ui_jueseshengxing_lan';

/** One place of a formation: the hero who stands there, or room for one. */
export class HeroFormationViewHeroFormationItemComponent extends BaseComponent {
  static settings: readonly string[] = ['flipX'];

  private readonly ui = this.parts({
    base: GameSprite,
    heroProfession: GameSprite,
    starBg: GameSprite,
    infoGroup: Node,
    heroStarNode: HeroStarComponent,
    heroNode: HeroDynamicModel,
    heroLevel: Label,
    heroName: Label,
  });
  /** Whether it stands on the enemy's side. */
  flipX = false;
  private record: FormationSlotData = {};

  get data(): FormationSlotData {
    return this.record;
  }
  set data(value: FormationSlotData) {
    this.setData(value);
  }

  setData(record: FormationSlotData): void {
    this.record = record;
    const { hero, isFixed } = record;
    this.ui.infoGroup.scaleX = hero ? 1 : 0;
    // Heroes can't be added to the enemy's team.
    this.ui.base.source = hero || isFixed || this.flipX ? '' : `${FOLDER}bz_img_tianjia`;
    const loader =
      hero && EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, hero.code);
    if (hero && loader) this.draw(hero, loader as unknown as HeroLoader);
    else this.ui.heroNode.model = '';
  }

  hasHero(): boolean {
    return this.record.hero !== undefined;
  }

  hideModel(): void {
    this.ui.infoGroup.scaleX = 0;
  }

  returnToNormal(): void {
    this.setData(this.record);
  }

  setMatchState(): void {}

  private draw(hero: FormationHero, loader: HeroLoader): void {
    loader.showAvatar = hero.dermaCode;
    const { heroNode, heroStarNode, heroLevel, heroName, heroProfession, starBg } = this.ui;
    const { profession, initStar, color } = loader.config;
    heroNode.qualityLevel = MODEL_QUALITY.LOW;
    heroNode.node.setScale(this.flipX ? -MODEL_SCALE : MODEL_SCALE, MODEL_SCALE);
    heroNode.model = loader.model ?? '';
    heroLevel.string = `Lv.${hero.level}`;
    heroName.string = loader.name + sectionSuffix(hero.sectionLevel);
    heroProfession.source = PROFESSION_CONFIG[profession]?.smallIcon ?? '';
    starBg.source = FOLDER + (starPlates[color] ?? 'bz_img_jdtzi');
    const blue = transformStars(hero.transformLevel);
    heroStarNode.setGap(STAR_GAP);
    heroStarNode.data = {
      starLevel: initStar,
      customStarImg: Array(blue).fill(ResPathUtils.getCommonTexturePath('star/common_img_dxxlan')),
      customStarEffect: Array(blue).fill(BLUE_STAR),
    };
  }
}
