import { type CommonEffectEntry, CommonEffectViewArgTyep } from '#component/effect/CommonEffectEntry';
import { PrefabEffectBase } from '#component/effect/PrefabEffectBase';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { nameOf } from '#engine/assets/paths';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { BaseView } from '#framework/view/base/BaseView';

export interface EffectList {
  effectList: readonly CommonEffectEntry[];
}

const MASK_OPACITY = 255;
const MASK_TIME = 0.15;
/** Seconds after which the next effect starts even if this one hasn't reported its end. */
const EFFECT_TIMEOUT = 8;

/** Plays effects over the screen, one after another. Touches pass through, and it closes when all have played. */
export class CommonEffectView extends BaseView<EffectList> {
  override skinName = 'resources/prefabs/view/common/commonEffectView';
  override isBlockInputEvents = false;
  override isPlayDefaultCloseSound = false;
  override alwaysCache = true;
  private readonly ui = this.parts({ mask: Node, stage: Node });
  private readonly queue: CommonEffectEntry[] = [];
  private playing: Node | undefined;
  private readonly effect = new AssetSlot<PrefabAsset>();

  override init(root: Node): void {
    root.touchless = true;
  }

  /** Empties the caller's list, which collects effects until the view has opened. */
  override updateView(data?: EffectList): void {
    if (data) this.addEffectList({ effectList: (data.effectList as CommonEffectEntry[]).splice(0) });
  }

  addEffectList({ effectList }: EffectList): void {
    this.queue.push(...effectList);
    if (!this.playing) this.playNext();
  }

  override onClose(): void {
    super.onClose();
    this.queue.length = 0;
    this.endPlay();
    // Otherwise the next effect would start under a dark mask.
    stopTweens(this.ui.mask);
    this.ui.mask.opacity = 0;
  }

  private playNext(): void {
    const entry = this.queue.shift();
    if (!entry) {
      this.close(false);
      return;
    }
    const node = this.ui.stage.addChild(new Node('effect'));
    this.playing = node;
    const done = () => {
      if (this.playing !== node) return;
      this.endPlay();
      this.playNext();
    };
    tween(node).delay(EFFECT_TIMEOUT).call(done).start();
    this.showMask(entry.showDarkMask === true);
    if (entry.type === CommonEffectViewArgTyep.spine) playSkeleton(node, entry.source, done);
    else this.playPrefab(node, entry, done);
  }

  private playPrefab(node: Node, { source, param }: CommonEffectEntry, done: () => void): void {
    this.effect.load(source, PrefabAsset, (_error, prefab) => {
      const made = prefab && node.addChild(prefab.create());
      const effect = made?.getComponent<PrefabEffectBase>(PrefabEffectBase);
      if (effect) effect.playEffect(param, done);
      else {
        this.logWarning(`"${source}" didn't load or has no PrefabEffectBase`);
        done();
      }
    });
  }

  private endPlay(): void {
    this.effect.clear();
    this.playing?.destroy();
    this.playing = undefined;
  }

  private showMask(on: boolean): void {
    tween(this.ui.mask)
      .to(MASK_TIME, { opacity: on ? MASK_OPACITY : 0 })
      .start();
  }
}

function playSkeleton(node: Node, source: string, done: () => void): void {
  const skeleton = node.addComponent(GameSpine);
  skeleton.source = source;
  skeleton.setCompleteListener(done);
  skeleton.play(nameOf(source));
}
