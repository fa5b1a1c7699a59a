import { rankPage, rewards } from '../../rankPage';

export default rankPage('commonRankRewardSubView', 'top_title_lb', '每日结算', rewards(72));
