import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { GuildTowerType, type GuildWarBattleStatus } from '../types/GuildWarType';
import { BaseGuildWarEntity } from './BaseGuildWarEntity';
import type { TowerEntityVo } from './EntityVos';
import type { GuildWarBattleMgr } from './GuildWarBattleMgr';
import { TowerFSM } from './TowerFSM';
import { burning, towerArt } from './towerArt';

const SCALE: Readonly<Record<GuildTowerType, number>> = {
  [GuildTowerType.Normal]: 0.78,
  [GuildTowerType.Highland]: 1,
};
const IMAGE_SIZE = [120, 140] as const;
/** Share of the picture's height that lies below the tower's foot. */
const FOOT_ANCHOR = 0.12;
/** Flames on the ruins: x and y from the tower's foot, and scale. */
const FLAMES = [
  [-14, 58, 0.34],
  [16, 46, 0.24],
] as const;

/** A tower on a road, or the crystal of a camp. */
export class TowerEntity extends BaseGuildWarEntity<TowerEntityVo> {
  protected readonly fsm = new TowerFSM();
  private sprite!: GameSprite;
  private effects: Node[] = [];

  init(layer: Node, vo: TowerEntityVo, manager: Pick<GuildWarBattleMgr, 'createNode'>): void {
    const root = manager.createNode(vo.name);
    root.setScale(SCALE[vo.towerType]);
    const image = new Node('image');
    image.setSize(...IMAGE_SIZE);
    image.setAnchor(0.5, FOOT_ANCHOR);
    root.addChild(image);
    this.sprite = image.addComponent(GameSprite);
    this.place(root, layer, vo);
  }

  /** Shows the tower intact; a crystal also glows. */
  stand(): void {
    const { towerType, effOffsetY: y } = this.vo;
    this.sprite.source = this.art.normal;
    if (towerType !== GuildTowerType.Highland) return;
    this.addEffect(this.art.halation, { x: 0, y, scale: 0.7, isLoop: true }).node.siblingIndex = 0;
  }

  /** Shows the burning ruins. */
  lieInRuins(): void {
    this.sprite.source = this.art.broken;
    for (const [x, y, scale] of FLAMES) this.addEffect(burning, { x, y, scale, isLoop: true });
  }

  burst(onDone: () => void): void {
    const { effOffsetY: y } = this.vo;
    const boom = this.addEffect(this.art.boom, { x: 0, y, scale: 0.8, isLoop: false });
    boom.setCompleteListener(() => {
      boom.setCompleteListener(null);
      onDone();
    });
  }

  protected override enter(status: GuildWarBattleStatus): void {
    this.fsm.setState(status, this);
  }

  protected override halt(): void {
    for (const effect of this.effects) effect.destroy();
    this.effects = [];
  }

  private get art() {
    return towerArt[this.vo.team][this.vo.towerType];
  }

  private addEffect(
    { name, path }: { readonly name: string; readonly path: string },
    { x, y, scale, isLoop }: { x: number; y: number; scale: number; isLoop: boolean },
  ): GameSpine {
    const node = new Node(name);
    node.setPosition(x, y);
    node.setScale(scale);
    this.root.addChild(node);
    this.effects.push(node);
    const spine = node.addComponent(GameSpine);
    spine.source = path;
    spine.play(name, isLoop, true);
    return spine;
  }
}
