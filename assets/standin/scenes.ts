/**
 * Backgrounds of whole screens, 1280 by 1600 units, of which the middle 720 by 1280 always show. The first six are the
 * lands of the adventure. `login` repeats every 2000 units horizontally. `logo` is the game's emblem.
 */
export const sceneNames = [
  'meadow',
  'lakeside',
  'autumn',
  'snow',
  'beach',
  'night',
  'canyon',
  'sea',
  'lake',
  'hall',
  'depths',
  'heights',
  'ring',
  'village',
  'war',
  'pond',
  'maple',
  'bay',
  'reef',
  'ice',
  'stars',
  'clouds',
  'garden',
  'dusk',
  'login',
  'logo',
] as const;

export type SceneName = (typeof sceneNames)[number];

export type ScenePicture = `scene/${SceneName}`;
