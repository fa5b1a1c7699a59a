import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { StoryMgr } from '#module/story/StoryMgr';
import { number, type Vocabulary } from './conditions/arguments';
import { finders } from './conditions/finders';
import { tests } from './conditions/tests';
import type { ExpressionParser } from './ExpressionParser';

/** The part of the tutorial's store that the functions need. */
interface Guide {
  readonly serverGuideInfo: Readonly<Record<string, unknown>>;
  setGuideInfo(flowId: number): void;
  isAdventureEventTiggered(id: number): boolean;
}

const featureWords: Record<string, Vocabulary[string]> = {};

/** Adds functions to the tutorial's language: `addGuideWords({ hasGuild: () => GuildModule.Ins.isJoinGuild })`. */
export function addGuideWords(words: Vocabulary): void {
  Object.assign(featureWords, words);
}

const actions: Vocabulary = {
  openView: ([view, data]) => {
    if (view) UIMgr.Ins.open(String(view), UILayerType.View, data);
    else UIMgr.Ins.logError('openView找不到界面-->', view);
  },
  playStory: ([story]) => StoryMgr.Ins.playStory(number(story)),
};

/** Adds all functions of the tutorial's language to a parser. */
export function guideConditionsRegiste(parser: ExpressionParser, guide: Guide): void {
  const guideWords: Vocabulary = {
    isGuideRecorded: ([flow]) => guide.serverGuideInfo[String(number(flow))] === 1,
    isAdventureEventTiggered: ([event]) => guide.isAdventureEventTiggered(number(event)),
    setGuideRecorded: ([flow]) => guide.setGuideInfo(number(flow)),
  };
  for (const [name, fn] of Object.entries({
    ...finders,
    ...tests,
    ...guideWords,
    ...actions,
    ...featureWords,
  })) {
    parser.addFunction(name, fn);
  }
}
