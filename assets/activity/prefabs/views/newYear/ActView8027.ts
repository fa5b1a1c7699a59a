import { boardPage } from '../../../../component';
import { floorTower } from '../../../floorTower';

export default boardPage('ActView8027', 'night', floorTower('年兽挑战'));
