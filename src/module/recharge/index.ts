import './views';
import { RechargePage, recharge } from '#module/common/ResourceBarConfig';
import { RechargeMgr } from './RechargeMgr';
import './RechargeModule';

const sayClosed = recharge.open;
// Gold vouchers are sold only while an activity says so.
recharge.open = (page) =>
  page === RechargePage.Diamonds ? RechargeMgr.Ins.openRechargeView() : sayClosed(page);
