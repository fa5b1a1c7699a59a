import { costButton, hugPanel, resourceBar } from '../../component';
import { chipExchange } from '../chipExchange';

export default hugPanel('heroChipExchangePanel', { width: 608, title: '碎 片 转 换' }, [
  resourceBar('resourceBar', { size: [500, 50], justify: 'center' }),
  ...chipExchange(),
  costButton('exchangeBtn', '转 换', { kind: 'gold', size: [280, 100] }),
]);
