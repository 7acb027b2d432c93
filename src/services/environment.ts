/*
 * Supplies the application's settings from the .env files built into it. Loading an environment
 * parses its text once, keeps the result in memory and copies each setting into session storage,
 * from which the getter reads. An environment must therefore be loaded before its settings are
 * asked for.
 */
import { parseSettings } from "./settingsFile";

export const Environment = { DEV: "development", LOCAL: "local", PROD: "production", STAGING: "staging" } as const;
export type Environment = (typeof Environment)[keyof typeof Environment];

/**
 * Checked at compile time only. The two patterns accept any text in the middle, so a misspelt
 * contact or community name compiles and reads as empty.
 */
export type SettingName =
  | "APP_VERSION"
  | "API_URL"
  | "X_API_KEY"
  | "SECONDARY_API_URL"
  | "SHOW_ENV_TOGGLE"
  | "LIVE_FEED_BASE_URL"
  | "LIVE_FEED_URL"
  | "FLOODLIGHT_LIVE_FEED_URL"
  | "FLOODLIGHT_STREAM_USER"
  | "FLOODLIGHT_STREAM_PASSWORD"
  | "DNS_RESOLVER_URL"
  | "FLAG_SERVICE_URL"
  | "FLAG_CLIENT_KEY"
  | "PLACES_URL"
  | "DASHBOARD_ORIGIN"
  | "MAP_STYLE_URL"
  | "MAP_STYLE_ID"
  | "STATUS_PAGE_URL"
  | "STATUS_PAGE_ID"
  | "STATUS_SCRIPT_URL"
  | "ANALYTICS_SCRIPT_URL"
  | "APP_ANALYTICS_SCRIPT_URL"
  | "SHORT_LINK_URL"
  | "LIGHTING_APP_LINK"
  | "LIGHTING_APP_STORE_IOS_URL"
  | "LIGHTING_APP_STORE_ANDROID_URL"
  | "RELEASE_NOTES_LINK_PREFIX"
  | "OVER_CURRENT_HELP_URL"
  | "AFC_HELP_URL"
  | "TAKEOVER_HELP_URL"
  | "CUSTOMER_PORTAL_HOST"
  | "KEYSTEAD_PLANS_URL"
  | "KEYSTEAD_RELEASE_NOTES_URL"
  | "QUENLO_LOGIN_URL"
  | "SUPPORT_PHONE"
  | "SUPPORT_EMAIL"
  | `CONTACT_${string}_${"PHONE" | "EMAIL"}`
  | `COMMUNITY_${string}_LINK`
  | "FEEDBACK_SCRIPT_URL"
  | "FEEDBACK_BOARD_TOKEN"
  | "FEEDBACK_CHANGELOG_APP_ID"
  | "BOT_CHECK_SITE_KEY"
  | "ANALYTICS_PROJECT_ID";

/**
 * Vite resolves this call during the build, so the pattern and options must stay literals. `eager`
 * brings in the texts themselves, which lets `loadEnvironment` work without waiting.
 */
const settingsFiles = import.meta.glob<string>("../../environments/*.env", { query: "?raw", import: "default", eager: true });
const environmentCache = new Map<string, Record<string, string>>();

/** The environment chosen in this tab, else the one the application was built for. */
export function currentEnvironmentName(): string {
  // `||` makes an empty variable count as unset, which `??` would not.
  const builtFor = import.meta.env.VITE_DEFAULT_ENVIRONMENT || (import.meta.env.DEV ? Environment.LOCAL : Environment.PROD);
  return sessionStorage.getItem("baseEnv") || builtFor;
}

export function loadEnvironment(name: string) {
  let settings = environmentCache.get(name);
  if (!settings) {
    const text = settingsFiles[`../../environments/${name.toLowerCase()}.env`];
    // An empty file ends here too. Nothing has been stored yet, so the settings loaded before stay
    // in force.
    if (!text) throw new Error(`No .env file found for ${name}`);
    settings = parseSettings(text);
    environmentCache.set(name, settings);
  }
  for (const [key, value] of Object.entries(settings)) sessionStorage.setItem(key, value);
}

/** A setting of the environment loaded last; empty when it has none. */
export function getEnvironmentValue(name: SettingName): string {
  return sessionStorage.getItem(name) ?? "";
}
