import { UILayerType } from '#framework/view/UIEnums';
import type { ViewRef } from '#framework/view/viewRef';

export interface Sample {
  readonly ref: ViewRef<unknown>;
  readonly data: unknown;
  readonly layer: UILayerType;
}

/** Data as the game would open the screen with, on the layer that it belongs to. */
function sample<D>(ref: ViewRef<D>, data: D, layer = UILayerType.View): Sample {
  return { ref: ref as ViewRef<unknown>, data, layer };
}

/** What screens are opened with by the test that opens them all. One that isn't named here opens without data. */
export const openData: readonly Sample[] = [];
void sample;
