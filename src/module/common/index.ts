// Loaders and parsers of money and experience register themselves.
import './entites/loader/CurrencyDataLoader';
import './entites/loader/ExpDataLoader';
import './entites/parser/ExpEntityParser';
import './entites/parser/MoneyEntityParser';
// Stores open these views by name.
import './views';
import './ResourceBarConfig';
import { rewardCells } from '#component/ui/item/CommonRewardBaseItem';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { releases } from '#core/stage/releases';
import { MomentMgr } from '#framework/view/MomentMgr';
import { CommonModule } from './CommonModule';
import { CommonModuleEventType } from './CommonModuleEventType';

releases.obstacles.push(() => MomentMgr.Ins.hasNews);
// A reload would lose the reward.
releases.obstacles.push(() => SDKMgr.Ins.sdk.isShowingAd);
rewardCells.onDrawn = () => CommonModule.Ins.dispatchEvent(CommonModuleEventType.OndCommonRewardItemAdd);
