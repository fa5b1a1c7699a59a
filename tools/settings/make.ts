import { makeSettings } from './settings';

makeSettings();
