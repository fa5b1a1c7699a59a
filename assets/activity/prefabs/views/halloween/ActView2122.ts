import { listPanel, offerCell } from '../../../shops';

export default listPanel('ActView2122', offerCell());
