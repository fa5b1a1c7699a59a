import { PROFESSION_CONFIG } from '#core/constant/ClientEnum';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import type { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import type { HeroStarComponent } from '../ui/star/HeroStarComponent';
import { sectionSuffix, transformStars } from './heroTexts';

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
}

/** What the hero's loader tells of its looks. */
interface HeroLoader {
  showAvatar?: number;
  readonly model?: string;
  readonly config: { readonly color: number; readonly profession: number; readonly initStar: number };
  readonly name: string;
}

const SCALE = 0.25;
const STAR_GAP = -15;
const FOLDER = 'hero/ui/formation/';
const plates: Partial<Record<number, string>> = { 5: 'bz_img_jdtcheng', 6: 'bz_img_jdthong' };
const BLUE_STAR = 'resources/spine/newui/ui_jueseshengxing_lan/ui_jueseshengxing_lan';

/** One place of a formation: the hero who stands there, or room for one. */
export class HeroFormationViewHeroFormationItemComponent extends BaseComponent {
  static settings: readonly string[] = [
    'base',
    'heroProfession',
    'starBg',
    'infoGroup',
    'heroStarNode',
    'heroNode',
    'heroLevel',
    'heroName',
    'flipX',
  ];

  base: GameSprite | undefined;
  heroProfession: GameSprite | undefined;
  starBg: GameSprite | undefined;
  infoGroup: Node | undefined;
  heroStarNode: HeroStarComponent | undefined;
  heroNode: HeroDynamicModel | undefined;
  heroLevel: Label | undefined;
  heroName: Label | undefined;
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
    const { hero } = record;
    if (this.infoGroup) this.infoGroup.scaleX = hero ? 1 : 0;
    if (this.base) this.base.source = hero ? '' : `${FOLDER}bz_img_tianjia`;
    const loader =
      hero &&
      EntityDataLoader.Ins.getDataLoaderByTypeCode(EEntityType_Common_Enum.EEntityTypeHero, hero.code);
    if (hero && loader) this.draw(hero, loader as unknown as HeroLoader);
    else if (this.heroNode) this.heroNode.model = '';
  }

  hasHero(): boolean {
    return this.record.hero !== undefined;
  }

  hideModel(): void {
    if (this.infoGroup) this.infoGroup.scaleX = 0;
  }

  returnToNormal(): void {
    this.setData(this.record);
  }

  setMatchState(): void {}

  private draw(hero: FormationHero, loader: HeroLoader): void {
    loader.showAvatar = hero.dermaCode;
    const { heroNode, heroStarNode } = this;
    const { profession, initStar, color } = loader.config;
    if (heroNode) {
      heroNode.qualityLevel = MODEL_QUALITY.LOW;
      heroNode.node.setScale(this.flipX ? -SCALE : SCALE, SCALE);
      heroNode.model = loader.model ?? '';
    }
    if (this.heroLevel) this.heroLevel.string = `Lv.${hero.level}`;
    if (this.heroName) this.heroName.string = loader.name + sectionSuffix(hero.sectionLevel);
    if (this.heroProfession) this.heroProfession.source = PROFESSION_CONFIG[profession]?.smallIcon ?? '';
    if (this.starBg) this.starBg.source = FOLDER + (plates[color] ?? 'bz_img_jdtzi');
    if (!heroStarNode) return;
    const blue = transformStars(hero.transformLevel);
    heroStarNode.setGap(STAR_GAP);
    heroStarNode.data = {
      starLevel: initStar,
      customStarImg: Array(blue).fill(ResPathUtils.getCommonTexturePath('star/common_img_dxxlan')),
      customStarEffect: Array(blue).fill(BLUE_STAR),
    };
  }
}
