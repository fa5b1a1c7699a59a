/*
 * Passes the console's views to samples(), with the Things tab for GMView and the GM layer for the
 * others.
 */
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { GMTab } from './GMCommandVo';
import * as views from './views';

export default samples(
  views,
  { GMView: () => GMTab.Things },
  { GMButton: UILayerType.GM, GMProfilerView: UILayerType.GM, GMSwitchLangView: UILayerType.GM },
);
