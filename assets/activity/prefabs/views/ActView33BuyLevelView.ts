import { levelSale } from '../../orders';

export default levelSale('ActView33BuyLevelView');
