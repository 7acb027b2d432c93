/*
 * Serves the caller's own company record: reading it, changing a few of its fields, and setting or
 * removing its logo. The routes reach the company through `ownCompany`, and those that change
 * something call `administered` as well. The logo's bytes are kept apart in `logosOf`, while the
 * company holds only the address.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { dealerMappingsOf } from "../automation/partnerAccounts";
import { list } from "../lists";
import { logosOf } from "../outside/logos";
import type { World } from "../world";
import { administered } from "./members";

const MAX_LOGO_BYTES = 2 * 1024 * 1024;

export default function companyRoutes(routes: Routes, world: World) {
  // A company of someone else gets the same 404 as one that does not exist, so the answer does not
  // tell them apart.
  function ownCompany(call: Call, companyId = call.var.user.companyId) {
    const company = world.companies.get(companyId);
    if (!company || companyId !== call.var.user.companyId) throw new Refusal(404, "The company could not be found.");
    return company;
  }

  routes.get("/v1/companies", (call) => {
    const company = ownCompany(call);
    // Unless the query asks for it, `login` is undefined, and so is `keystead`.
    const [login] = call.req.query("includeKeystead") === "true" ? dealerMappingsOf(world, company.companyId) : [];
    const keystead = login && { dealerName: `${company.name} LLC`, ownerName: "Dana Whitlock", emailAddress: `${login}@partners.example` };
    return list(call, [{ ...company, keystead }]);
  });

  routes.put("/v1/companies", async (call) => {
    administered(call);
    const sent = await call.req.json();
    if ("name" in sent && !String(sent.name).trim()) throw new Refusal(400, "name is required.");
    // Fields outside this list are dropped without an error: a sent `licenseType` changes nothing.
    const changes = Object.entries(sent).filter(([field]) => ["name", "contactName", "supportProfile1", "supportProfile2"].includes(field));
    Object.assign(ownCompany(call, String(sent.companyId)), Object.fromEntries(changes));
    return ok(call);
  });

  routes.post("/v1/companies/logo", async (call) => {
    const company = ownCompany(call, administered(call));
    const { file } = await call.req.json();
    const [, type, base64] = String(file).match(/^data:(image\/(?:png|jpeg));base64,(.*)$/) ?? [];
    if (!type) throw new Refusal(400, "", { internalError: "The logo must be a PNG or JPEG picture." });
    const logo = new Blob([Uint8Array.from(atob(base64), (character) => character.charCodeAt(0))], { type });
    // The size is that of the decoded picture; its base64 text is about a third longer and may
    // exceed 2 MB.
    if (logo.size > MAX_LOGO_BYTES) throw new Refusal(413, "", { internalError: "The logo must be 2MB or lower." });
    const logoId = world.newId("logo");
    logosOf(world).set(logoId, logo);
    const s3Url = `/outside/logos/${logoId}`;
    company.logoUrl = s3Url;
    return ok(call, { companyLogo: { s3Url } });
  });

  routes.delete("/v1/companies/logo", (call) => {
    ownCompany(call, administered(call)).logoUrl = null;
    return ok(call);
  });
}
