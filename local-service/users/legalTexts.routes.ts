/*
 * Builds two sample legal texts as HTML strings when the module loads, and serves each through its
 * own GET route as a list of one entry. Sign-up and sign-in compare the ids a client sends with
 * the ids held here, so both routes and both checks draw on the same two objects.
 */
import type { Routes } from "../answers";
import { list } from "../lists";

/**
 * Numbers the sections from 0 in key order and uses the same index for the link in the contents
 * and the heading's id, so the second section is reached by #section-1. Texts are inserted as
 * markup, which is what lets `contact` carry its links.
 */
function sampleDocument(title: string, sections: Record<string, string>) {
  const headings = Object.keys(sections);
  return [
    `<h1>${title}</h1>`,
    "<p><em>A sample text of the local service. It binds nobody.</em></p>",
    `<ol>${headings.map((heading, index) => `<li><a href="#section-${index}">${heading}</a></li>`).join("")}</ol>`,
    ...headings.map((heading, index) => `<h2 id="section-${index}">${heading}</h2><p>${sections[heading]}</p>`),
  ].join("");
}

const contact =
  'Write to <a href="mailto:legal@example.com">legal@example.com</a> or visit <a href="https://example.com/legal">our site</a>.';

/**
 * An acceptance must name this id together with that of the privacy policy; one matching id alone
 * is not enough.
 */
export const currentTermsOfService = {
  termsOfServiceId: "terms-2",
  html: sampleDocument("Terms of Use", {
    "Your account": "Keep your password to yourself. You answer for what is done with your account, and for the users that you invite.",
    "Your customers' equipment": "Watch over and configure only equipment whose owner has asked you to, and hand it back when they ask.",
    Availability: "The service is sometimes maintained. Equipment keeps working meanwhile, but can't be reached from afar.",
    "Changes to these terms": "When these terms change, you are asked to accept them the next time you log in.",
    Contact: contact,
  }),
};

export const currentPrivacyPolicy = {
  privacyPolicyId: "privacy-2",
  html: sampleDocument("Privacy Policy", {
    "What we keep": "Your name and contact details, your customers' addresses, and the state and settings of their equipment.",
    "Why we keep it": "To show you each site's health, to notify you of faults, and to carry out your commands.",
    "Your rights": "You and your customers may ask for a copy of this data, and for its deletion.",
    Contact: contact,
  }),
};

export default function legalTextRoutes(routes: Routes) {
  routes.get("/v1/termsofservice", (call) => list(call, [currentTermsOfService]));
  routes.get("/v1/privacypolicy", (call) => list(call, [currentPrivacyPolicy]));
}
