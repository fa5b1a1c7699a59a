import { QualifyingRcordViewItem } from '#module/qualifying/items/QualifyingRcordViewItem';
import { duelPanel } from '../../component';

export default duelPanel('qualifyingRcordView', QualifyingRcordViewItem, '每场排位赛都可以在这里重新观看');
