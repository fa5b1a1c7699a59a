import { pagePanel, wayOn } from '../pages';

export default pagePanel('CommunityWelfareEntrance', '社区福利', [wayOn('进入游戏圈', 'blue', 24)]);
