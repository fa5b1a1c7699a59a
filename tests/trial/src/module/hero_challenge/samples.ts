import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import * as views from './views';

export default samples(views, {}, { NeighboursView: UILayerType.FullScreen });
