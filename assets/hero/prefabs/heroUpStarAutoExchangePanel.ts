import { button, hugPanel } from '../../component';
import { chipExchange } from '../chipExchange';

export default hugPanel('heroUpStarAutoExchangePanel', { width: 608, title: '提 示' }, [
  ...chipExchange(),
  button('useBtn', '使用', { kind: 'gold', size: [280, 88] }),
]);
