import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { Node } from '#engine/scene/Node';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { BaseView } from '#framework/view/base/BaseView';
import { keepInSafeArea } from '#framework/view/safeArea';
import { BattleMgr } from '../driver/BattleMgr';
import type { BattleRuntime, BattleShellHooks } from '../driver/BattleRuntime';
import { BattleShellController } from '../driver/BattleShellController';
import { BattleLoading } from '../show/view/BattleLoading';
import { LOADING_PREFAB } from '../views';

/** Seconds until the bar has filled and been full for a moment. */
const FULL_TIME = 0.55;

export interface BattleShellData {
  readonly battleType: number;
}

/** Standard screen of a battle. Until the battle has loaded, a panel covers it and its time stands still. */
export class BattleShellView extends BaseView<BattleShellData> implements BattleShellHooks {
  override skinName = 'battle/prefabs/view/battle_shell_view';
  override isOpaque = true;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({ battle_layer: Node, loading_layer: Node });
  private runtime: BattleRuntime | undefined;
  private controller: BattleShellController | undefined;
  private loading: BattleLoading | undefined;
  private readonly loadingPrefab = new AssetSlot<PrefabAsset>();

  /** That of the loading panel. Without it, the unfinished battle would shine through. */
  override sceneFor(): string {
    return 'scene/meadow';
  }

  override initRunData({ battleType }: BattleShellData): void {
    const runtime = BattleMgr.Ins.getRuntime(battleType);
    // The next battle on an open screen needs no loading panel.
    if (runtime === this.runtime && runtime.isLoaded) {
      this.controller?.start();
      return;
    }
    this.leaveBattle();
    this.runtime = runtime;
    this.showLoading();
    this.controller = new BattleShellController(this.runtime);
    this.controller.link(this, this.ui.battle_layer);
    this.controller.start();
  }

  override onFocusUpdate(): void {
    this.runtime?.focus(this.isFocus);
  }

  override onClose(): void {
    const { runtime } = this;
    const unfinishedUuid = runtime?.unfinished;
    this.leaveBattle();
    // The screen was closed during the battle.
    if (unfinishedUuid) BattleMgr.Ins.endBattle(unfinishedUuid);
  }

  onFinishLoadResources(): void {
    // The field fills the whole window; only the head keeps to the safe area.
    const head = this.ui.battle_layer.find('head');
    if (head) keepInSafeArea(head);
    this.runtime?.hold(true);
    this.loading?.toFinish(() => {});
    this.timers.after(FULL_TIME, this.begin);
  }

  private begin(): void {
    this.hideLoading();
    this.runtime?.hold(false);
  }

  private leaveBattle(): void {
    this.hideLoading();
    this.controller?.unlink(this, this.ui.battle_layer);
    this.controller?.clear(true);
    this.controller = undefined;
    this.runtime = undefined;
  }

  private showLoading(): void {
    this.loadingPrefab.load(LOADING_PREFAB, PrefabAsset, (_error, prefab) => {
      if (!prefab) return;
      const node = this.ui.loading_layer.addChild(prefab.create());
      this.loading = new BattleLoading();
      this.loading.init(node);
      this.loading.initRunData();
      this.loading.updateView(() => {});
      if (this.timers.has(this.begin)) this.loading.toFinish(() => {});
    });
  }

  private hideLoading(): void {
    this.loadingPrefab.clear();
    this.timers.stop(this.begin);
    this.loading?.onClose();
    this.loading = undefined;
    this.ui.loading_layer.destroyAllChildren();
  }
}
