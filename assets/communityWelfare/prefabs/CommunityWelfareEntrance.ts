import { goButton, pagePanel } from '../pages';

export default pagePanel('CommunityWelfareEntrance', '社区福利', [goButton('进入游戏圈', 'blue', 24)]);
