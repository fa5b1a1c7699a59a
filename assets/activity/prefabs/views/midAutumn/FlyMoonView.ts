import { moonScene } from '../../../moonScene';

export default moonScene('FlyMoonView', '嫦娥奔月', 'night', 'icon/full-moon-face', 'icon/person-fairy');
