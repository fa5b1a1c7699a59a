import { moonScene } from '../../../moonScene';

export default moonScene('ActView6017', '元宵盛会', 'dusk', 'thing/lantern_1', 'icon/rabbit-face');
