import { BaseItemType, COLOR_2_PAPER_COLOR, HERO_RUNE_LEVEL } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import {
  EntityActionType,
  type EntityLike,
  type EntityRecord,
  recordOf,
} from '#framework/service/entity/EntityTypes';
import { NodeObjectFactory, NodeObjectType } from '#framework/view/NodeObjectFactory';
import { NodeUtils } from '#framework/view/NodeUtils';
import { MathLabel } from '#framework/view/text/MathLabel';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroStarComponent } from '../star/HeroStarComponent';
import type { BaseItemRenderData } from './BaseItemRenderData';

type RenderData = BaseItemRenderData | undefined;

const STAR_SCALE = 0.6;

/**
 * The cell that shows an entity on every screen: its picture on the colour of its quality, its count, level and stars.
 * The entity's loader tells what to draw, and shows the details on a tap. Each part may be missing.
 */
export class BaseItem extends BaseComponent {
  static settings: readonly string[] = [
    'starPrefab',
    'touchEnable',
    'itemType',
    'actionType',
    'showsNum',
    'showsLevel',
    'showsType',
    'showsName',
    'showsRune',
    'isOnPaper',
  ];
  /** The names of a cell's parts in the order in which they are drawn. */
  static readonly renderOrders: readonly string[] = [
    'bg',
    'frame',
    'iconFrame',
    'icon',
    'level',
    'type',
    'right_type',
    'heroStarBig',
    'stars',
    'star0',
    'star1',
    'star2',
    'star3',
    'star4',
    'star5',
    'seniorStar',
    'Sprite',
    'seniorLevel',
    'num',
    'runeLevel',
  ];

  /** Screens may change these parts after they have shown an entity. `ring` marks the chosen cell of a list. */
  readonly ui = this.parts({
    icon: GameSprite,
    frame: GameSprite,
    iconFrame: GameSprite,
    type: GameSprite,
    right_type: GameSprite,
    num: Label,
    level: MathLabel,
    runeLevel: Label,
    stars: Node,
    ring: Node,
  });
  private readonly more = this.optionalParts({ itemName: Label, specialLevel: Label, specialLevelBg: Node });
  /** How a star row is built. */
  starPrefab: NodeSpec | undefined;

  itemType = BaseItemType.Normal;
  /** Kind of place in which the cell is shown. It decides what a tap opens. */
  actionType = EntityActionType.Detial;
  /** Whether the name is on a cream background and needs a dark colour. */
  isOnPaper = false;
  /** Its place in a list. */
  index = 0;

  private showsNum = true;
  private showsLevel = true;
  private showsType = true;
  private showsName = false;
  private showsRune = true;
  private tappable = false;
  private shown: BaseEntityDataLoader | undefined;
  private hidesNum = false;
  private stars: HeroStarComponent | undefined;
  private isActive = false;

  /** Whether a tap opens the details. */
  get touchEnable(): boolean {
    return this.tappable;
  }
  set touchEnable(value: boolean) {
    this.tappable = value;
    this.listen();
  }

  /** The entity that it shows. */
  get data(): EntityRecord | undefined {
    return this.shown?.entity;
  }
  set data(value: EntityLike | undefined) {
    const entity = value && recordOf(value);
    this.showEntity(entity && EntityDataLoader.Ins.getDataLoader(entity), entity?.hidesNum);
  }

  set isSelect(on: boolean) {
    this.ui.ring.active = on;
  }

  get loader(): BaseEntityDataLoader | undefined {
    return this.shown;
  }
  set loader(value: BaseEntityDataLoader | undefined) {
    this.showEntity(value);
  }

  get isShowNumLabel(): boolean {
    return this.showsNum;
  }
  set isShowNumLabel(value: boolean) {
    this.showsNum = value;
    if (this.isActive) this.drawNum(this.readRenderData());
  }

  get isShowLevelLabel(): boolean {
    return this.showsLevel;
  }
  set isShowLevelLabel(value: boolean) {
    this.showsLevel = value;
    if (this.isActive) this.drawLevel(this.readRenderData());
  }

  /** Whether the mark at the upper left shows. */
  get isShowType(): boolean {
    return this.showsType;
  }
  set isShowType(value: boolean) {
    this.showsType = value;
    if (this.isActive) this.drawLeftType(this.readRenderData());
  }

  get isShowNameLabel(): boolean {
    return this.showsName;
  }
  set isShowNameLabel(value: boolean) {
    this.showsName = value;
    if (this.isActive) this.drawName(this.readRenderData());
  }

  set isShowRuneLabel(value: boolean) {
    this.showsRune = value;
    if (this.isActive) this.drawRune(this.readRenderData());
  }

  /** The picture behind the name. */
  set itemNameBg(path: string) {
    show(this.more.itemName?.node.parent?.getComponent(GameSprite), path);
  }

  /** Empties the cell. */
  reset(): void {
    this.loader = undefined;
  }

  override onEnable(): void {
    super.onEnable();
    this.imlp();
  }

  override onDisable(): void {
    super.onDisable();
    this.isActive = false;
    this.listen();
  }

  /** Lets the cell draw again. For containers that reuse cells. */
  imlp(): void {
    this.isActive = true;
    this.listen();
    // Drawn at once, as screens may change the parts right afterwards.
    this.draw();
  }

  /** Stops the cell from drawing until `imlp` is called. For containers that reuse cells. */
  recover(): void {
    this.isActive = false;
    this.listen();
    this.shown = undefined;
  }

  /** Called after each drawing, for subclasses that add effects. */
  playEffect(_data: RenderData): void {}

  private showEntity(loader: BaseEntityDataLoader | undefined, hidesNum = false): void {
    this.shown = loader;
    this.hidesNum = hidesNum;
    this.draw();
  }

  private draw(): void {
    if (!this.isActive) return;
    const data = this.readRenderData();
    const { ui, more } = this;
    if (data) ui.icon.node.setPosition(data.iconPos.x, data.iconPos.y);
    ui.icon.source = data?.icon ?? '';
    show(ui.frame, data?.frame);
    this.drawLeftType(data);
    this.drawNum(data);
    this.drawLevel(data);
    this.drawStars(data);
    show(ui.right_type, data?.rightType);
    show(ui.iconFrame, data?.iconFrame);
    this.drawName(data);
    this.drawRune(data);
    const special = data && data.specialLevel >= 0;
    write(more.specialLevel, special ? `+${data.specialLevel}` : undefined);
    if (more.specialLevelBg) more.specialLevelBg.active = Boolean(special);
    this.playEffect(data);
  }

  /** What to draw. An entity that fails leaves its cell empty instead of breaking the screen. */
  private readRenderData(): RenderData {
    try {
      return this.shown?.getItemRenderData(this.itemType) as RenderData;
    } catch (error) {
      this.logError(`Entity ${this.shown?.type}:${this.shown?.code} cannot be drawn`, error);
      return undefined;
    }
  }

  private drawLeftType(data: RenderData): void {
    show(this.ui.type, this.showsType ? data?.leftType : '');
  }

  private drawNum(data: RenderData): void {
    const num = this.showsNum && !this.hidesNum ? data?.num : undefined;
    const isShown = num !== undefined && num !== null;
    write(this.ui.num, isShown ? NumberFormatUtils.formatNumStyle1(num, num >= 0 ? 'x' : '') : undefined);
  }

  private drawLevel(data: RenderData): void {
    const { level } = this.ui;
    const isShown = this.showsLevel && data !== undefined && data.level >= 0;
    level.node.active = isShown;
    if (!isShown) return;
    // Set without an animation, which would count up from the level of the cell's previous entity.
    level.setValue(data.level);
    level.node.color = data.levelColor;
    level.node.setPosition(data.levelPos.x, data.levelPos.y);
  }

  private drawStars(data: RenderData): void {
    const info = data?.starInfo;
    if (!this.starPrefab) return;
    if (!info) {
      if (this.stars?.isValid) NodeObjectFactory.Ins.put(NodeObjectType.ItemStartObj, this.stars.node);
      this.stars = undefined;
      return;
    }
    if (!this.stars?.isValid) this.stars = this.takeStars(data);
    if (!this.stars) return;
    this.stars.data = info;
    if (info.gap !== undefined) this.stars.setGap(info.gap);
  }

  private takeStars({ starPos }: BaseItemRenderData): HeroStarComponent | undefined {
    const row = NodeObjectFactory.Ins.get(NodeObjectType.ItemStartObj) ?? buildNode(this.starPrefab!);
    row.anchorX = 0;
    row.setPosition(starPos.x, starPos.y);
    row.setScale(STAR_SCALE);
    this.ui.stars.addChild(row);
    return row.getComponent(HeroStarComponent);
  }

  private drawName(data: RenderData): void {
    const name = this.showsName ? data?.name : '';
    const { itemName } = this.more;
    write(itemName, name || undefined);
    if (!name || !data || !itemName) return;
    const color = this.isOnPaper ? COLOR_2_PAPER_COLOR[this.shown?.color ?? 0] : data.nameColor;
    itemName.node.color = color;
  }

  private drawRune(data: RenderData): void {
    const tier = data?.runeLevel ?? -1;
    const isShown = tier >= 0 && this.showsRune && this.shown?.type === EntityType.EEntityTypeRune;
    write(this.ui.runeLevel, isShown ? (HERO_RUNE_LEVEL[tier] ?? '') : undefined);
  }

  private listen(): void {
    if (this.isActive && this.tappable) this.node.on(TouchType.TOUCH_END, this.onTouch, this);
    else this.node?.off(TouchType.TOUCH_END, this.onTouch, this);
  }

  private onTouch(): void {
    this.shown?.showDetails(this.actionType, NodeUtils.placeOf(this.node));
  }
}

/** An empty path removes the picture. */
function show(sprite: GameSprite | undefined, path = ''): void {
  if (sprite && sprite.source !== path) sprite.source = path;
}

/** Without a text the label is hidden. */
function write(label: Label | undefined, text: string | undefined): void {
  if (!label) return;
  label.node.active = text !== undefined;
  if (text !== undefined) label.string = text;
}
