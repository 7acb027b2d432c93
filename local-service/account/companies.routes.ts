import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import type { World } from "../world";

export default function companyRoutes(routes: Routes, world: World) {
  function ownCompany(call: Call, companyId = call.var.user.companyId) {
    const company = world.companies.get(companyId);
    if (!company || companyId !== call.var.user.companyId) throw new Refusal(404, "The company could not be found.");
    return company;
  }

  routes.get("/v1/companies", (call) => list(call, [ownCompany(call)]));

  routes.put("/v1/companies", async (call) => {
    const sent = await call.req.json();
    const changes = Object.entries(sent).filter(([field]) => ["name", "contactName", "supportProfile1", "supportProfile2"].includes(field));
    Object.assign(ownCompany(call, String(sent.companyId)), Object.fromEntries(changes));
    return ok(call);
  });

  routes.post("/v1/companies/logo", async (call) => {
    const { file } = await call.req.json();
    if (!String(file).startsWith("data:image/")) throw new Refusal(400, "The logo must be a picture.");
    ownCompany(call).logoUrl = file;
    return ok(call, { companyLogo: { s3Url: file } });
  });

  routes.delete("/v1/companies/logo", (call) => {
    ownCompany(call).logoUrl = null;
    return ok(call);
  });
}
