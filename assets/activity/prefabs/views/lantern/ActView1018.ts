import { eatingPanel } from '../../../eating';

export default eatingPanel('ActView1018', '齐聚团圆', 'icon/panda');
