import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { UILayerType } from './UIEnums';
import type { UIMgr } from './UIMgr';
import type { ViewClass } from './viewRef';

/** A bubble with a few words beside the thing that they are about. */
export interface Tooltip {
  text: string;
  /** World position that the bubble points at. */
  at: { x: number; y: number };
}

/** Shows tooltips. */
export class TooltipMgr extends Listener {
  static get Ins(): TooltipMgr {
    return single(TooltipMgr);
  }

  private view: ViewClass | undefined;
  private screens: UIMgr | undefined;

  init(view: ViewClass, screens: UIMgr): void {
    this.view = view;
    this.screens = screens;
  }

  show(tooltip: Tooltip): void {
    if (this.view) this.screens?.open(this.view, UILayerType.Tooltip, tooltip as never);
  }

  hide(): void {
    if (this.view) this.screens?.close(this.view);
  }
}
