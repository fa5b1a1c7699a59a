import { samples } from '#framework/view/samples';
import * as views from './views';

export default samples(views, {});
