db.orders.find({ status: "open; not paid" })
  .sort({ placedOn: -1 });
for (const order of db.orders.find()) { print(order._id); }
db.orders.countDocuments();
