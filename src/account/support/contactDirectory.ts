import { getEnvironmentValue, type SettingName } from "~/services/environment";

/** A contact's settings are this name followed by _PHONE and _EMAIL. */
type ContactSetting = "SUPPORT" | `CONTACT_${string}`;

/** Cards by title, each with its contacts by caption. */
export type Directory = Record<string, Record<string, ContactSetting>>;

/**
 * Object.entries keeps the order in which these keys are written, so moving a line moves its card
 * on the page.
 */
export const globalSupport: Directory = {
  "United States": { "Tessaly customer service": "CONTACT_TESSALY", "Tech support": "SUPPORT" },
  Canada: { "Halvern customer support": "CONTACT_HALVERN" },
  "United Kingdom": { "Tech support": "CONTACT_UK" },
  Switzerland: { "Tech support": "CONTACT_SWITZERLAND" },
  Australia: { "Tech support": "CONTACT_AUSTRALIA" },
  "New Zealand": { "Tech support": "CONTACT_NEW_ZEALAND" },
};

/**
 * The two contacts of Halcyra share one card, which stays until the phone and the email of both
 * are empty.
 */
export const brandSupport: Directory = {
  "Skylane Networks": { Support: "CONTACT_SKYLANE" },
  "Fennic Controls": { Support: "CONTACT_FENNIC" },
  Halcyra: { "Partner support": "CONTACT_HALCYRA", "Subscription-Billing support": "CONTACT_HALCYRA_BILLING" },
};

/**
 * The captions lead straight to the settings, with no card titles between, so this can go to
 * readContacts as it stands. The three settings also serve globalSupport: emptying one changes
 * both places.
 */
export const mainContacts: Directory[string] = {
  "Technical Support": "SUPPORT",
  "Tessaly Customer Service": "CONTACT_TESSALY",
  "Halvern Customer Service": "CONTACT_HALVERN",
};

/**
 * These are whole setting names, used without a suffix, unlike those of the contacts. The labels
 * also serve as React keys.
 */
const communityLinks: Record<string, SettingName> = {
  "Known Issues": "COMMUNITY_KNOWN_ISSUES_LINK",
  "What's New": "COMMUNITY_WHATS_NEW_LINK",
  "Device Resets & Restores": "COMMUNITY_RESETS_LINK",
  "Product Documentation": "COMMUNITY_DOCUMENTATION_LINK",
  Software: "COMMUNITY_SOFTWARE_LINK",
  Discussions: "COMMUNITY_DISCUSSIONS_LINK",
  Firmware: "COMMUNITY_FIRMWARE_LINK",
  "Return Merchandise Authorizations": "COMMUNITY_RETURNS_LINK",
};

/** Those that the settings fill. */
export const readContacts = (contacts: Directory[string]) =>
  Object.entries(contacts)
    .map(([caption, setting]) => ({
      caption,
      phone: getEnvironmentValue(`${setting}_PHONE`),
      email: getEnvironmentValue(`${setting}_EMAIL`),
    }))
    .filter(({ phone, email }) => phone || email);

/**
 * The order of the labels is kept, and an unset link drops out: with one of the eight emptied,
 * seven remain.
 */
export const readCommunityLinks = () =>
  Object.entries(communityLinks)
    .map(([label, setting]) => ({ label, address: getEnvironmentValue(setting) }))
    .filter(({ address }) => address);
