import { activityRow } from '../../component';
import { listPanel } from '../shops';

export default listPanel('ActListPanel', activityRow());
