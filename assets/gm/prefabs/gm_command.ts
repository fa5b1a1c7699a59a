import { group, wideList } from '../../component';
import { commandRow } from '../commandRow';
import { PAGE_SIZE } from '../page';

export default group('gm_command', { size: PAGE_SIZE }, [
  wideList('commands', { cell: commandRow(), top: 0, bottom: 0, empty: '点星星把命令收藏到这里' }),
]);
