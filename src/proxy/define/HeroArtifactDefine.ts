import * as HeroArtifactProto from '../proto/HeroArtifactProto';
import { schemasOf } from './schemasOf';

export const HeroArtifactDefine = schemasOf(HeroArtifactProto);
