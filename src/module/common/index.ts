/** Who speaks for money and experience, and who keeps what is given of them. */
import './entites/loader/CurrencyDataLoader';
import './entites/loader/ExpDataLoader';
import './entites/parser/ExpEntityParser';
import './entites/parser/MoneyEntityParser';
/** Stores open these by their names. */
import './views';
import './ResourceBarConfig';
import { rewardCells } from '#component/ui/item/CommonRewardBaseItem';
import { CommonModule } from './CommonModule';
import { CommonModuleEventType } from './CommonModuleEventType';

rewardCells.onDrawn = () => CommonModule.Ins.dispatchEvent(CommonModuleEventType.OndCommonRewardItemAdd);
