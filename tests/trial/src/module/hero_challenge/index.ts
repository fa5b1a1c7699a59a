import './views';
import './HeroChallengeModule';
import { addEntrance } from '#module/entrance/PveEntranceConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';

addEntrance({
  moduleId: Feature.HeroChallenge,
  playName: '邻里切磋',
  bg: 'entrance/ui/wf_img_fuben2',
  noticeType: NoticeType.getId('HeroChallenge'),
  battleType: BattleType.EBattleTypeHeroChallenge2,
  priority: 4,
});
