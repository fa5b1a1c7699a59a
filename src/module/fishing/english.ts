import { gearEnglish } from './english.gear';
import { pondEnglish } from './english.pond';
import { sceneEnglish } from './english.scene';
import { tankEnglish } from './english.tank';

export default { ...gearEnglish, ...pondEnglish, ...sceneEnglish, ...tankEnglish };
