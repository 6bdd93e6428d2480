import { environment } from '@vylo/core/settings/environment';

const { appHost, identityHost, urlScheme } = environment.links;
const literally = (text: string) => text.replaceAll('.', '\\.');
const STAGE = '(dev-|stg-)?';
const IDENTITY_HOST = `${STAGE}${literally(identityHost)}(?=[/?#]|$)`;

const WEB_LINK = new RegExp(`^https://(${IDENTITY_HOST}|${STAGE}${literally(appHost)}(?=[/?#]|$))`);
const APP_LINK = new RegExp(`^${literally(urlScheme)}(\\.dev|\\.stg|\\.prd)?://`);
const LOGIN_LINK = new RegExp(`${APP_LINK.source}${IDENTITY_HOST}`);

/** Leads back from the identity service's login page. */
export const isLoginLink = (url: string): boolean => LOGIN_LINK.test(url);

/** Opens a page of the app. */
export const isPageLink = (url: string): boolean =>
  WEB_LINK.test(url) || (APP_LINK.test(url) && !isLoginLink(url));
