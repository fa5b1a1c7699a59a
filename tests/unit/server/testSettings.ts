import type { Settings } from '../../../tools/settings/settings';

export const settings: Settings = {
  framePrefix: '0123456789ABCDEF',
  signKey: '0123456789abcdef0123456789abcdef',
  clientPassword: 'client!',
  loginLink: false,
  loginLinkHosts: [],
  avatarHosts: [],
};
