import { pagePanel } from '../pages';

export default pagePanel('GameLiveSteamEntrance', '直播福利');
