import { levelSale } from '../../orders';

export default levelSale('ActView123BuyLevelView');
