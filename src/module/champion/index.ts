import './views';
import { addGuideWords } from '#module/guide/GuideConditions';
import { ChampionModule } from './ChampionModule';

addGuideWords({ getCurChampionID: () => ChampionModule.Ins.championInfo?.id });
