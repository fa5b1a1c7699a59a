import { FontAsset } from '#engine/assets/FontAsset';
import { Material, setMaterial } from '#engine/effects/materials';
import { Node } from '#engine/scene/Node';
import { Label, Overflow } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { NoticeDot } from '#framework/service/notice/NoticeMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { RefClass } from '#runtime/ClassUtils';
import { LogMgr } from '#runtime/LogMgr';
import { PoolMgr } from '#runtime/PoolMgr';

export enum NoticeImgTypes {
  /** A plain dot. */
  Simple = 0,
  /** A dot with a number on it. */
  HasNum = 1,
}

const FONT = 'login/fonts/ttf/stfont_0';

/** A red dot: one of its own, or a screen's sprite that it switches. In the pool it keeps its own sprite and label. */
@RefClass
export class NoticeImg implements NoticeDot {
  readonly root = new Node('notice_img_obj');
  private sprite: GameSprite | undefined;
  private label: Label | undefined;
  private customSprite: GameSprite | undefined;
  private customLabel: Label | undefined;
  private isActive = false;
  private text = '';
  private readonly font = new AssetSlot<FontAsset>();

  constructor() {
    this.root.active = false;
  }

  /** Shows a dot of its own. True stands for `HasNum`. */
  initFromType(type: NoticeImgTypes | boolean = NoticeImgTypes.Simple): void {
    const hasNumber = Number(type) === NoticeImgTypes.HasNum;
    this.sprite ??= this.root.addComponent(GameSprite);
    this.sprite.source = ResPathUtils.getCommonTexturePath(
      hasNumber ? 'common/common_icon_tishidi' : 'common/common_img_tishidi_02',
    );
    if (hasNumber) {
      this.label ??= this.makeLabel();
      this.label.string = this.text;
      this.loadFont(this.label);
    }
    if (this.label) this.label.node.active = hasNumber;
    this.active = false;
  }

  /** Only switches a sprite and a label of the screen on and off. */
  initFromCustom(sprite: GameSprite, label?: Label): void {
    this.customSprite = sprite;
    this.customLabel = label;
    this.root.active = false;
    this.active = false;
  }

  get valueStr(): string {
    return this.text;
  }
  set valueStr(value: string) {
    this.text = value;
    if (this.label) this.label.string = value;
    if (this.customLabel?.isValid) this.customLabel.string = value;
  }

  get active(): boolean {
    return this.isActive;
  }
  set active(value: boolean) {
    this.isActive = value;
    if (!this.customSprite) this.root.active = value;
    else {
      // The screen may have been destroyed meanwhile.
      for (const part of [this.customSprite, this.customLabel]) if (part?.isValid) part.node.active = value;
    }
  }

  setParent(node: Node | undefined): void {
    if (this.root.parent === node) return;
    if (node) node.addChild(this.root);
    else this.root.removeFromParent();
  }

  /** Whether the dot's node is on the stage. A screen's own sprite always counts as that. */
  isInStage(): boolean {
    if (this.customSprite) return true;
    return this.root.isValid && UIMgr.Ins.isInStage(this.root);
  }

  /** Resets the dot, and returns it to the pool if the caller is not the pool itself. */
  recover(): void {
    this.root.removeFromParent();
    if (this.sprite) {
      setMaterial(this.root, Material.PlainSprite);
      this.sprite.source = '';
    }
    this.font.stop();
    this.active = false;
    if (this.customSprite?.isValid) setMaterial(this.customSprite.node, Material.PlainSprite);
    this.customSprite = undefined;
    this.customLabel = undefined;
    this.root.setPosition(0, 0);
    this.root.setScale(1);
    this.text = '';
    PoolMgr.recover(this);
  }

  private makeLabel(): Label {
    const node = new Node('notice_label_obj');
    this.root.addChild(node);
    // The text of long numbers shrinks to fit the dot.
    node.setSize(18, 20);
    return node.addComponent(Label, { fontSize: 18, overflow: Overflow.Shrink });
  }

  private loadFont(label: Label): void {
    if (this.font.asset || this.font.isLoading) return;
    this.font.load(FONT, FontAsset, (error, font) => {
      if (font) label.font = font;
      else LogMgr.logWarning('字体加载失败', error);
    });
  }
}
