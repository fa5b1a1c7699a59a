import { puff } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { Deck } from '#rules/activities/cardDecks';
import { i18n } from '#runtime/i18n';

export interface ActView353CardVo {
  readonly key: number;
  readonly type: Deck;
  /** Whether the card lies face down. */
  readonly isBlack: boolean;
  readonly itemData?: EntityLike;
  readonly score: number;
  /** Whether it is the card with the top reward. */
  readonly isHeight: boolean;
}

const folder = 'activity/ui/353/auto';
const art: Readonly<Record<Deck, { back: string; front: string; emblem: string }>> = {
  [Deck.Flowers]: {
    back: 'cf_img_jinxjiuhuapaifan',
    front: 'cf_img_jinxjiuhuapaizheng',
    emblem: 'cf_img_hua',
  },
  [Deck.Bamboo]: {
    back: 'cf_img_xinchunzhupaifan',
    front: 'cf_img_xinchunzhupaizheng',
    emblem: 'cf_img_zhu',
  },
};

/** Point at which the cards gather when a new round begins. */
const GATHERING_POINT = { x: 0, y: -122 };

/** One of nine cards, with its animations. */
export class ActView353Card extends BaseComponent {
  private readonly ui = this.parts({
    bg_use: GameSprite,
    blankNode: GameSprite,
    lbText: Label,
    item_base: BaseItem,
    topLight: Node,
    topRing: Node,
  });
  private vo: ActView353CardVo | undefined;
  private motion: Tween<Node> | undefined;
  private home = { x: 0, y: 0 };

  get data(): ActView353CardVo | undefined {
    return this.vo;
  }
  set data(value: ActView353CardVo | undefined) {
    this.vo = value;
    if (!value) return;
    const { ui } = this;
    const { type, isBlack, isHeight, itemData, score } = value;
    const { back, front, emblem } = art[type];
    ui.bg_use.source = `${folder}/${isBlack ? back : front}`;
    ui.blankNode.source = `${folder}/${emblem}`;
    ui.blankNode.node.active = isBlack;
    ui.lbText.node.active = !isBlack;
    ui.lbText.string = i18n`积分+${score}`;
    ui.item_base.node.active = !isBlack && itemData !== undefined;
    if (itemData) ui.item_base.data = itemData;
    ui.topLight.active = isHeight;
    ui.topRing.active = isHeight;
  }

  /** Sets the point to which the card returns after its animations. */
  placeAt(x: number, y: number): void {
    this.home = { x, y };
    this.node.setPosition(x, y);
  }

  /** Turns the card. `faceOf` is asked for the new face at half turn, after `half` seconds. */
  flipCard(faceOf: () => ActView353CardVo, done: () => void, half = 0.2): void {
    this.stopTween();
    this.motion = tween(this.node)
      .to(half, { scaleX: 0 })
      .call(() => {
        const face = faceOf();
        this.data = face;
        if (face.isHeight) puff(this.node.parent ?? this.node, this.home);
      })
      .to(half, { scaleX: 1 })
      .call(done)
      .start();
  }

  /** Moves the card to the gathering point, changes it to a card of the new round and moves it back. */
  movefun(face: ActView353CardVo, done?: () => void): void {
    this.stopTween();
    this.motion = tween(this.node)
      .delay(0.1)
      .to(0.4, { position: GATHERING_POINT }, { easing: 'InOutSine' })
      .call(() => {
        this.data = face;
      })
      .delay(0.2)
      .to(0.4, { position: this.home }, { easing: 'OutBack' })
      .call(() => done?.())
      .start();
  }

  /** Ends the animation and puts the card back at once. */
  stopTween(): void {
    this.motion?.stop();
    this.motion = undefined;
    this.node.scaleX = 1;
    this.node.setPosition(this.home.x, this.home.y);
  }
}
