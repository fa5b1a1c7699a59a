import { eatingPanel } from '../../eating';

export default eatingPanel('ActView18', '月饼大会', 'icon/bear');
